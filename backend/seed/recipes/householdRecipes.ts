import { addRow, one } from '../../core/database/database.ts';
import { daysAgo } from '../../core/dates/daysAgo.ts';
import type { User } from '../../core/graphql/context.ts';
import { collect, collections } from '../../recipes/collections.ts';
import type { SeededPeople } from '../accounts.ts';

/** The recipes are named by their first picture. */
type Kept = {
  collections: Record<string, string[]>;
  cookedDaysAgo: [picture: string, days: number][];
};

// biome-ignore format: a collection is one line
const NORAS: Kept = {
  collections: {
    'Weeknight Dinners': ['chili', 'dal', 'fajitas', 'beef-broccoli', 'miso-salmon', 'spaghetti-pomodoro', 'fried-rice'],
    Baking: ['cornbread', 'carrot-cake', 'apple-galette', 'banana-bread', 'chocolate-chip-cookies', 'cinnamon-rolls'],
    'Summer on the Balcony': ['mint-lemonade', 'street-corn', 'gazpacho', 'greek-salad', 'watermelon-salad'],
  },
  cookedDaysAgo: [['lasagna', 38], ['pancakes', 31], ['fried-rice', 13], ['tomato-soup', 9], ['pancakes', 3]],
};

const GRACES: Kept = {
  collections: {
    'Soup Season': ['minestrone', 'squash-soup', 'onion-soup', 'chicken-noodle-soup'],
  },
  cookedDaysAgo: [['roast-chicken', 45]],
};

export function recipeWith(picture: string) {
  const recipe = one<{ id: number }>`
    SELECT id FROM recipes WHERE imageFile = ${`recipes/${picture}.webp`}`;
  if (!recipe) throw new Error(`No recipe has the picture "${picture}"`);
  return recipe.id;
}

function keepRecipes({ id, householdId }: User, kept: Kept) {
  for (const [place, [name, pictures]] of Object.entries(kept.collections).entries()) {
    const collection = collections.add(householdId, { name, position: place + 1 });
    for (const picture of pictures) collect(recipeWith(picture), collection.id);
  }
  for (const [picture, days] of kept.cookedDaysAgo) {
    addRow('cookedRecipes', {
      userId: id,
      recipeId: recipeWith(picture),
      confirmed: true,
      prompted: true,
      recordedAt: daysAgo(days),
    });
  }
}

export function seedHouseholdRecipes({ nora, grace }: SeededPeople) {
  keepRecipes(nora, NORAS);
  keepRecipes(grace, GRACES);
}
