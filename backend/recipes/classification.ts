// The words that the application sends when the user filters recipes.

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
