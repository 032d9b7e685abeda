/**
 * The built-in pantry categories that can be filled from the catalog, each with the product
 * category whose products are offered for it.
 */
export const PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT: {
  readonly [pantryCategoryName: string]: string | undefined;
} = {
  'Fruits & Vegetables': 'Produce',
  'Meat & Seafood': 'Meat & Seafood',
  Dairy: 'Dairy',
  'Pasta, Sauces & Grain': 'Pasta, Sauces, Grain',
  Snacks: 'Snacks',
  'Ready to Eat': 'Meal',
  Bakery: 'Bakery',
  'Baking Goods': 'Baking Goods',
  Condiments: 'Condiment & Toppings',
  Beverages: 'Beverages',
  'Paper & Plastics': 'Paper & Plastics',
  'Health & Beauty': 'Health & Beauty',
  'Cleaning Products': 'Cleaning Products',
};

/** The orders in which a category's purchases can be listed, as the sort sheet offers them. */
export const PANTRY_CATEGORY_SORT = {
  EXPIRATION_WINDOW: { value: 'EXPIRATION_WINDOW', short_name: 'DEFAULT', name: 'Default' },
  EXPIRING_SOONEST: {
    value: 'EXPIRING_SOONEST',
    short_name: 'EXP DATE',
    name: 'Expiring Soonest',
  },
  RECENTLY_PURCHASED: {
    value: 'RECENTLY_PURCHASED',
    short_name: 'RECENT',
    name: 'Recently Purchased',
  },
  ALPHABETICAL: { value: 'ALPHABETICAL', short_name: 'A TO Z', name: 'Alphabetical' },
  OLDEST: { value: 'OLDEST', short_name: 'OLDEST', name: 'Oldest' },
} as const;

/** Built-in categories, by upper-cased name, whose own order is their point. */
export const DEFAULTS_EXCLUDED_FROM_PANTRY_CATEGORY_SORT: {
  readonly [upperCasedName: string]: true | undefined;
} = {
  'RECENTLY ADDED': true,
  'EXPIRING SOON': true,
};

/** Categories, by lower-cased name, that the pantry shows only while something is in them. */
export const HIDDEN_WHEN_EMPTY_CATEGORY_NAMES: readonly string[] = [
  'expiring soon',
  'recently added',
  'frozen',
  'uncategorized',
  'missing ingredient match',
];
