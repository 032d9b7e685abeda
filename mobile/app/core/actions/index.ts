// The filter and search creators of recipes and of products share names: take them from their files.
export * from './householdInvitationActions';
export * from './linkActions';
export * from './modalActions';
export * from './onboardingActions';
export * from './pantryActions';
export * from './planActions';
export * from './productActions';
export * from './profileActions';
export * from './recipeActions';
export * from './searchActions';
export * from './sessionActions';
export * from './settingsActions';
export * from './shoppingActions';
export * from './storeConnectionActions';
