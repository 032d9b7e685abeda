// The words by which recipes are filtered: the application's chips send them.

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
