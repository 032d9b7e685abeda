// The filter and search creators of recipes and of products share names: take them from their files.
export * from './cartActions';
export * from './householdInvitationActions';
export * from './linkActions';
export * from './modalActions';
export * from './onboardingActions';
export * from './pantryActions';
export * from './productActions';
export * from './profileActions';
export * from './searchActions';
export * from './sessionActions';
export * from './settingsActions';
