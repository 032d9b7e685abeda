// The words that the application sends when the user filters recipes.

export type Course =
  | 'Breakfast and Brunch'
  | 'Main Dishes'
  | 'Side Dishes'
  | 'Soups'
  | 'Salads'
  | 'Snacks'
  | 'Desserts'
  | 'Appetizers'
  | 'Beverages'
  | 'Cocktails';

export type Cuisine =
  | 'Mexican'
  | 'Asian'
  | 'Italian'
  | 'Indian'
  | 'American'
  | 'Barbecue'
  | 'French'
  | 'Greek'
  | 'Chinese'
  | 'Japanese'
  | 'Korean'
  | 'Mediterranean'
  | 'Thai'
  | 'Spanish'
  | 'Southern and Soul Food';

export type Technique =
  | 'Pressure Cooking'
  | 'Air Frying'
  | 'Slow Cooking'
  | 'Grilling'
  | 'Sautéing'
  | 'Baking'
  | 'Boiling'
  | 'Roasting'
  | 'Pan Frying'
  | 'Stir Frying'
  | 'Deep Frying'
  | 'Simmering'
  | 'Stewing'
  | 'Blending'
  | 'Assembling'
  | 'Mixing';

export type Diet =
  'Vegetarian' | 'Keto' | 'Paleo' | 'Low Carb' | 'Vegan' | 'Whole 30' | 'Mediterranean';

export type Allergen =
  | 'Milk'
  | 'Eggs'
  | 'Peanuts'
  | 'Tree Nuts'
  | 'Wheat'
  | 'Soybeans'
  | 'Fish'
  | 'Crustacean Shellfish';

const OTHER_WORDS: Partial<Record<string, string>> = {
  'Breakfast and Brunch': 'morning',
  'Main Dishes': 'dinner supper lunch entree main course',
  'Side Dishes': 'sides',
  Appetizers: 'starters',
  Desserts: 'sweets',
  Beverages: 'drinks',
  Cocktails: 'drinks',
  Barbecue: 'bbq grill',
  'Pressure Cooking': 'instant pot pressure cooker',
  'Air Frying': 'air fryer',
  'Slow Cooking': 'slow cooker crock pot crockpot',
  Grilling: 'bbq barbecue grill',
  Baking: 'oven baked',
  Vegetarian: 'veggie',
  Vegan: 'plant based',
};

/** Returns a label with other words that people use for it in a search. */
export const alsoCalled = (label: string) => `${label} ${OTHER_WORDS[label] ?? ''}`;
