import type { Nutrition } from '../groceries.ts';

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

/** Singular, as the table `units` has it, or one of the measures that only kitchens use. */
export type RecipeUnit =
  | 'gram'
  | 'kilogram'
  | 'ounce'
  | 'pound'
  | 'milliliter'
  | 'liter'
  | 'teaspoon'
  | 'tablespoon'
  | 'fluid ounce'
  | 'cup'
  | 'pint'
  | 'quart'
  | 'pinch'
  | 'clove'
  | 'slice'
  | 'can'
  | 'stalk'
  | 'sprig'
  | 'bunch'
  | 'handful'
  | 'package';

/** `[2, 'tablespoon', 'olive oil']`, `[3, null, 'eggs', { grams: 150 }]`, `[null, null, 'salt', { notes: 'to taste' }]` */
export type SeedLine = [
  quantity: number | null,
  unit: RecipeUnit | null,
  /** A core ingredient of `groceries.ts`. */
  coreIngredient: string,
  more?: {
    /** What the line calls it, where that differs: "bread flour" for flour, "large egg" for eggs. */
    words?: string;
    /** "finely chopped" */
    notes?: string;
    optional?: true;
    /** What it weighs, where the unit doesn't tell: everything counted, and cups of light or heavy food. */
    grams?: number;
  },
];

export type SeedStep = {
  text: string;
  /** Core ingredients of the lines that this step needs; those of its own section are meant first. */
  uses?: string[];
};

export type SeedRecipe = {
  title: string;
  description: string;
  /** The kitchen, magazine or person that the recipe is from. */
  publisher: string;
  course: Course;
  cuisine?: Cuisine;
  techniques: Technique[];
  diets: Diet[];
  allergens: Allergen[];
  prepMinutes: number;
  cookMinutes: number;
  /** Waiting that is neither: rising, chilling, marinating. */
  restMinutes?: number;
  servings: number;
  /** One section without a heading, or several with one each. */
  sections: { heading?: string; lines: SeedLine[]; steps: SeedStep[] }[];
  /** One or two sentences each. */
  cookingTips?: string[];
  /** Per serving; left out, it is computed from the core ingredients. */
  nutrition?: Nutrition;
  /** Files in `static/assets/recipes`, without their ending; the first one is on the cards. */
  pictures: string[];
};
