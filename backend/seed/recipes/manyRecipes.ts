import { addRow, all, column } from '../../core/database/database.ts';
import { daysAgo } from '../../core/dates/daysAgo.ts';
import type { User } from '../../core/graphql/context.ts';
import { collect, collections } from '../../recipes/collections.ts';
import { addSeedRecipe } from './addSeedRecipe.ts';
import { RECIPES } from './index.ts';
import type { SeedLine, SeedRecipe } from './types.ts';

const MOST_RECIPES = 1000;
const COOKED = 400;

/** Ingredients that are added to a recipe, with the names that the variation gets. */
const TWISTS: [name: string, line: SeedLine][] = [
  ['Smoky', [1, 'teaspoon', 'paprika', { words: 'smoked paprika', grams: 2.3 }]],
  ['Spicy', [1, 'teaspoon', 'red pepper flakes', { grams: 1.8 }]],
  ['Zesty', [1, null, 'lemons', { words: 'lemon', notes: 'zested', grams: 60 }]],
  ['Gingery', [1, 'tablespoon', 'ginger', { notes: 'grated', grams: 6 }]],
  ['Minty', [1, 'handful', 'mint', { notes: 'torn', grams: 10 }]],
  ['Nutty', [0.25, 'cup', 'walnuts', { notes: 'chopped', grams: 25 }]],
  ['Golden', [0.5, 'teaspoon', 'turmeric', { grams: 1.5 }]],
  ['Sesame', [1, 'tablespoon', 'sesame seeds', { grams: 9 }]],
  ['Creamy', [0.25, 'cup', 'cream', { grams: 60 }]],
  ['Coconut', [0.25, 'cup', 'shredded coconut', { grams: 20 }]],
  ['Cinnamon', [1, 'teaspoon', 'cinnamon', { grams: 2.6 }]],
  ['Garden', [1, 'handful', 'parsley', { notes: 'chopped', grams: 10 }]],
  ['Honeyed', [1, 'tablespoon', 'honey', { grams: 21 }]],
];

/** Returns a variation of a recipe, with one more ingredient and one less. */
function variation(recipe: SeedRecipe, [twist, extra]: (typeof TWISTS)[number], number: number) {
  const [first, ...others] = recipe.sections;
  const lines = first.lines.toSpliced(number % first.lines.length, 1);
  return {
    ...recipe,
    title: `${twist} ${recipe.title}`,
    servings: recipe.servings + (number % 3),
    sections: [{ ...first, lines: [...lines, extra] }, ...others],
  };
}

function addVariations() {
  const missing = MOST_RECIPES - all`SELECT id FROM recipes`.length;
  for (let number = 0; number < missing; number++) {
    const twist = TWISTS[Math.floor(number / RECIPES.length) % TWISTS.length];
    const recipe = RECIPES[number % RECIPES.length];
    addSeedRecipe(variation(recipe, twist, number), daysAgo(80 + number));
  }
}

/** Creates a thousand recipes, and a household that has cooked and collected many of them. */
export function fillRecipes({ id: userId, householdId }: User) {
  addVariations();
  const recipeIds = column<number>`SELECT id FROM recipes ORDER BY id`;
  const kept = collections.shelvesOf(householdId).filter(({ isDefault }) => !isDefault);
  for (const [place, recipeId] of recipeIds.entries()) {
    if (place % 4 === 0 && kept.length > 0) collect(recipeId, kept[place % kept.length].id);
  }
  for (let meal = COOKED; meal > 0; meal--) {
    addRow('cookedRecipes', {
      userId,
      recipeId: recipeIds[(meal * 37) % recipeIds.length],
      confirmed: true,
      prompted: true,
      recordedAt: daysAgo(meal * 1.7),
    });
  }
}
