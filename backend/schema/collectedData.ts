/** What else the application can be built with. */
export type Services = { analytics: boolean; crashReports: boolean };

type CollectedData = {
  /** As Apple's form names it: the group and the type. */
  apple: [group: string, type: string];
  /** The same for Google's form. */
  google: [group: string, type: string];
  /** What users read on the privacy page. */
  what: string;
  why: string;
  /** The tables that hold it, if they belong to a user or a household. */
  tables: string[];
  /** Nobody needs to give it to use the application. */
  isOptional?: boolean;
  /** What users are shown depends on it, such as the recipes that are suggested. */
  isForSuggestions?: boolean;
  /** Services that also get it, or, with `onlyThere`, the only ones. */
  sentTo?: (keyof Services)[];
  onlyThere?: boolean;
};

/**
 * All data about people that leave their phone. Apple's privacy manifest, the privacy page, and the
 * list for the forms of both stores are written from this.
 */
export const COLLECTED_DATA: CollectedData[] = [
  {
    apple: ['Identifiers', 'User ID'],
    google: ['Personal info', 'User IDs'],
    what: 'The numbers of your account and your household, and your settings',
    why: 'So that your devices and your household have the same data.',
    tables: [
      'users',
      'userSettings',
      'notificationPreferences',
      'applePermissions',
      'resetCodes',
      'resetLinks',
      'answeredChanges',
    ],
    sentTo: ['analytics', 'crashReports'],
  },
  {
    apple: ['Contact Info', 'Name'],
    google: ['Personal info', 'Name'],
    what: 'Your name, and what you write about yourself',
    why: 'Your household sees it, and so does everybody who reads what you publish.',
    tables: ['users'],
    isOptional: true,
    sentTo: ['analytics'],
  },
  {
    apple: ['Contact Info', 'Email Address'],
    google: ['Personal info', 'Email address'],
    what: 'Your email address, and for a week the one that you had before',
    why: 'You sign in with it, and get the mails that are switched on in your settings.',
    tables: ['users', 'formerAddresses'],
    isOptional: true,
    sentTo: ['analytics', 'crashReports'],
  },
  {
    apple: ['Contact Info', 'Phone Number'],
    google: ['Personal info', 'Phone number'],
    what: 'The phone number in your profile',
    why: 'Only you see it.',
    tables: ['users'],
    isOptional: true,
  },
  {
    apple: ['Contact Info', 'Physical Address'],
    google: ['Personal info', 'Address'],
    what: 'The addresses to which you have food delivered',
    why: 'So that you needn’t type them for each order.',
    tables: ['deliveryAddresses'],
    isOptional: true,
  },
  {
    apple: ['Location', 'Coarse Location'],
    google: ['Location', 'Approximate location'],
    what: 'Your ZIP code, your time zone and the address of your internet connection',
    why: 'To find stores near you, and to remind you at the right hour.',
    tables: ['users'],
    sentTo: ['analytics'],
  },
  {
    apple: ['Health & Fitness', 'Health'],
    google: ['Health and fitness', 'Health info'],
    what: 'Allergies, diets and food that you dislike',
    why: 'To leave out recipes that you can’t eat, and to warn you of products.',
    isForSuggestions: true,
    tables: ['questionAnswers', 'dislikedIngredients', 'recipeFilterSearches'],
    isOptional: true,
  },
  {
    apple: ['Purchases', 'Purchase History'],
    google: ['Financial info', 'Purchase history'],
    what: 'What you have bought, where and for how much, and which stores you have connected',
    why: 'To know what is in your pantry, and to show what you spend.',
    isForSuggestions: true,
    tables: [
      'purchases',
      'invoices',
      'deletedOrders',
      'storeConnections',
      'storeRequests',
      'authorizations',
      'carts',
      'cartCustomers',
      'shoppingTrips',
      'preferredProducts',
    ],
    isOptional: true,
    sentTo: ['analytics'],
  },
  {
    apple: ['User Content', 'Photos or Videos'],
    google: ['Photos and videos', 'Photos'],
    what: 'Photos of receipts, recipes, food and yourself that you take or choose',
    why: 'To read receipts and recipes, and to show your pictures.',
    tables: ['uploads', 'photosToRead', 'productImages'],
    isOptional: true,
  },
  {
    apple: ['User Content', 'Other User Content'],
    google: ['App activity', 'Other user-generated content'],
    what: 'Your recipes, reviews, meal plans and shopping lists, and the products that you describe',
    why: 'Your household works on them together. Others only see what you publish or share.',
    tables: [
      'households',
      'recipes',
      'recipeCollections',
      'keptRecipes',
      'ratings',
      'ratingLikes',
      'plans',
      'sharedPlans',
      'favoritePlans',
      'favoriteProducts',
      'products',
      'sharedProducts',
      'pantryCategories',
      'shoppingListItems',
      'listRecipes',
    ],
  },
  {
    apple: ['User Content', 'Customer Support'],
    google: ['Messages', 'Other in-app messages'],
    what: 'Problems that you report, and how you rate the application',
    why: 'Somebody reads them, to correct what is wrong and to remove what is offensive.',
    tables: ['reports', 'hiddenReviewers', 'silencedAuthors'],
    isOptional: true,
    sentTo: ['analytics'],
  },
  {
    apple: ['Search History', 'Search History'],
    google: ['App activity', 'In-app search history'],
    what: 'What you search for',
    why: 'To suggest your last searches.',
    isForSuggestions: true,
    tables: ['searches', 'recipeFilterSearches'],
    sentTo: ['analytics'],
  },
  {
    apple: ['Usage Data', 'Product Interaction'],
    google: ['App activity', 'App interactions'],
    what: 'Recipes that you look at and cook, barcodes that you scan, and which hints and messages you have seen',
    why: 'To suggest recipes, and to tell you nothing twice.',
    isForSuggestions: true,
    tables: ['viewedRecipes', 'cookedRecipes', 'barcodeScans', 'messages', 'onboardingSteps'],
    sentTo: ['analytics'],
  },
  {
    apple: ['Identifiers', 'Device ID'],
    google: ['Device or other IDs', 'Device or other IDs'],
    what: 'A number for each of your devices',
    why: 'To send push messages there, and to know on which one you have signed in at a store.',
    tables: ['devices'],
    sentTo: ['analytics'],
  },
  {
    apple: ['Diagnostics', 'Crash Data'],
    google: ['App info and performance', 'Crash logs'],
    what: 'What the application was doing when it failed',
    why: 'To correct the fault.',
    tables: [],
    sentTo: ['crashReports'],
    onlyThere: true,
  },
];

export type Purpose = 'App Functionality' | 'Product Personalization' | 'Analytics';

function purposesOf({ isForSuggestions, sentTo = [] }: CollectedData, has: Services) {
  const purposes: Purpose[] = ['App Functionality'];
  if (isForSuggestions) purposes.push('Product Personalization');
  if (has.analytics && sentTo.includes('analytics')) purposes.push('Analytics');
  return purposes;
}

/** Returns what is collected if the application is built with these services, and for what. */
export const dataCollectedWith = (has: Services) =>
  COLLECTED_DATA.filter(
    ({ onlyThere, sentTo = [] }) => !onlyThere || sentTo.some(service => has[service]),
  ).map(data => ({ ...data, purposes: purposesOf(data, has) }));
