import type { RecipeUnit } from '../../products/kitchenUnits.ts';
import type { Course, Cuisine, Diet, Technique } from '../../recipes/classification.ts';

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
  /** "Vegetarian" and "Vegan" follow from the ingredients. */
  diets: Diet[];
  prepMinutes: number;
  cookMinutes: number;
  /** Waiting that is neither: rising, chilling, marinating. */
  restMinutes?: number;
  servings: number;
  /** One section without a heading, or several with one each. */
  sections: { heading?: string; lines: SeedLine[]; steps: SeedStep[] }[];
  /** What cooks ask about its main ingredient, with the answers. */
  tips?: { about: string; answers: Record<string, string> };
  /** Files in `static/recipes`, without their ending; the first one is on the cards. */
  pictures: string[];
};
