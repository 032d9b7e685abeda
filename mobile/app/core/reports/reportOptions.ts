export const REPORT_TYPE = {
  RECIPE: 'RECIPE',
  PRODUCT: 'PRODUCT',
  INGREDIENT_MATCH: 'INGREDIENT_MATCH',
  INGREDIENT_MATCH_DIRECTIONS: 'INGREDIENT_MATCH_DIRECTIONS',
  PLAN: 'PLAN',
  USER_RATING: 'USER_RATING',
  SHOPPING_CART_MATCH: 'SHOPPING_CART_MATCH',
} as const;

export type ReportType = keyof typeof REPORT_TYPE;

export type ReportOption = {
  /** Shown to the user, and sent as the report's problem. */
  text: string;
  /** The user must describe the problem. */
  detailsRequred: boolean;
};

/** The back end corrects a recipe's directions at once when it hears of this one. */
export const DIRECTIONS_WEBSITE_PROBLEM = 'Problem with directions website';

const offer = (...problems: string[]): ReportOption[] => [
  ...problems.map(text => ({ text, detailsRequred: false })),
  { text: 'Other', detailsRequred: true },
];

const MATCH_PROBLEMS = [
  'Product does not match ingredient',
  'Recipe does not match ingredient',
  'Bad substitute suggestion',
];

export const REPORT_OPTIONS: Record<ReportType, ReportOption[]> = {
  RECIPE: offer(
    'Wrong image',
    'Wrong list of ingredients',
    'Product does not match ingredient',
    DIRECTIONS_WEBSITE_PROBLEM,
  ),
  PRODUCT: offer('Wrong image', 'Wrong product name', 'Wrong expiration date', 'Wrong description'),
  INGREDIENT_MATCH: offer(...MATCH_PROBLEMS),
  INGREDIENT_MATCH_DIRECTIONS: offer(...MATCH_PROBLEMS, "Doesn't match direction step"),
  // "prouct" is how the back end knows it.
  PLAN: offer('Problem with plan details', 'Bad recipe or prouct', 'Wrong nutrition information'),
  USER_RATING: offer('Spam', 'Offensive language'),
  SHOPPING_CART_MATCH: offer(
    'Error parsing recipe ingredient',
    'Product does not match recipe ingredient',
    'Wrong quantity or price in shopping cart',
    'Pantry match is incorrect',
  ),
};
