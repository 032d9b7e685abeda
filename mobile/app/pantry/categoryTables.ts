import { PANTRY_CATEGORIES } from 'backend/schema/words';

/** Maps each built-in pantry category to the product category that it can be filled from. */
export const PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT: {
  readonly [pantryCategoryName: string]: string | undefined;
} = Object.fromEntries(
  Object.entries(PANTRY_CATEGORIES)
    // The pantry has one category for all beverages, which is filled from the other one.
    .filter(([productCategory]) => productCategory !== 'Adult Beverage')
    .map(([productCategory, pantryCategory]) => [pantryCategory, productCategory]),
);

/**
 * Returns the built-in category in which a new purchase stands, by the top category of its product.
 */
export const pantryCategoryFor = (productCategory = '') =>
  (PANTRY_CATEGORIES as Record<string, string | undefined>)[productCategory];

/** The sort orders for a category's purchases, with their names in the sort sheet. */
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

/** Built-in categories (in capitals) that can't be sorted, because their own order matters. */
export const DEFAULTS_EXCLUDED_FROM_PANTRY_CATEGORY_SORT: {
  readonly [upperCasedName: string]: true | undefined;
} = {
  'RECENTLY ADDED': true,
  'EXPIRING SOON': true,
};

/** Categories (in lower case) that the pantry hides while they are empty. */
export const HIDDEN_WHEN_EMPTY_CATEGORY_NAMES: readonly string[] = [
  'expiring soon',
  'recently added',
  'frozen',
  'uncategorized',
  'missing ingredient match',
];

/**
 * Returns whether a category is the built-in "Frozen": what people put into it is frozen, and it
 * lists everything that is.
 */
export const isFreezer = ({ isDefault, name }: { isDefault?: boolean; name: string }) =>
  !!isDefault && name === 'Frozen';
