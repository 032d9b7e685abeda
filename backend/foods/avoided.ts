import type { User } from '../core/context.ts';
import { all } from '../core/database.ts';
import { type Content, FOODS, withAllMadeOf } from './catalog.ts';
import { FLESH, FROM_ANIMALS } from './claims.ts';

const remembered = ({ id }: User, question: 'ALLERGENS' | 'DIET_PREFERENCE') =>
  all<{ name: string }>(
    `SELECT value AS name FROM questionAnswers JOIN userSettings ON userSettings.id = userId, json_each(answerList)
     WHERE userId = ? AND question = ? AND rememberDietsAllergens`,
    id,
    question,
  ).map(({ name }) => name);

/** The user's allergens. They are always left out, unless the user removes them from a search. */
export const allergensOf = (user: User) => remembered(user, 'ALLERGENS');

const LEFT_OUT_BY_DIET: Record<string, readonly Content[]> = {
  Vegetarian: FLESH,
  Vegan: FROM_ANIMALS,
};

export type Avoided = { allergens?: string[]; diets?: string[]; foods?: string[] };

/** What must never be offered in the place of another food: chicken broth to a vegetarian. */
export const avoidedBy = (user: User): Avoided => ({
  allergens: allergensOf(user),
  diets: remembered(user, 'DIET_PREFERENCE'),
});

/**
 * Returns, as JSON, the ids of all core ingredients that contain or may contain something that the
 * user avoids.
 */
export function avoidedIngredientIds({ allergens = [], diets = [], foods = [] }: Avoided) {
  const contents = [...allergens, ...diets.flatMap(diet => LEFT_OUT_BY_DIET[diet] ?? [])];
  if (contents.length === 0 && foods.length === 0) return '[]';
  const unfit = FOODS.filter(({ contains, mayContain }) =>
    [...contains, ...mayContain].some(content => contents.includes(content)),
  );
  const ids = all<{ id: number }>(
    'SELECT id FROM coreIngredients WHERE name IN (SELECT value FROM json_each(?))',
    JSON.stringify([...withAllMadeOf(foods), ...unfit.map(({ name }) => name)]),
  );
  return JSON.stringify(ids.map(({ id }) => id));
}
