import { isTooLong, TEXT_TOO_LONG } from '../accounts/accounts.ts';
import { addRow, all, changeRow, given, one, run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import type { Arguments } from '../core/graphql/contract.d.ts';
import { refuse } from '../core/graphql/errors.ts';
import { uploadedPath } from '../core/web/uploads.ts';
import type { Recipe, RecipeImage } from './tables.ts';

const LONGEST_TEXT = 5000;

export const checkedText = (text: string) =>
  text.length <= LONGEST_TEXT ? text.trim() : refuse('This text is too long');

export function checkedTitle(text: string) {
  if (!text.trim()) refuse('A recipe needs a name');
  return isTooLong(text) ? refuse(TEXT_TOO_LONG) : text.trim();
}

/** The first picture becomes the recipe's main picture, and the others are shown beside it. */
function setPictures(user: User, recipe: Recipe, addresses: (string | null)[]) {
  const known = [
    recipe.imageFile,
    ...all<RecipeImage>('SELECT * FROM recipeImages WHERE recipeId = ?', recipe.id).map(
      ({ imageFile }) => imageFile,
    ),
  ].filter(file => file !== null);
  const files = addresses.map(
    address =>
      known.find(file => address?.endsWith(file)) ??
      uploadedPath(user, address) ??
      refuse('This picture was not uploaded'),
  );
  changeRow('recipes', recipe.id, { imageFile: files[0] ?? null });
  run('DELETE FROM recipeImages WHERE recipeId = ?', recipe.id);
  for (const [position, imageFile] of files.slice(1).entries()) {
    addRow('recipeImages', { recipeId: recipe.id, imageFile, position });
  }
}

type RecipeDetails = Omit<Arguments['Mutation.editRecipe'], 'recipeId'>;

/** Changes what describes the recipe as a whole. */
export function editDetails(user: User, recipe: Recipe, details: RecipeDetails) {
  const { title, description, servings, prepTimeSeconds, cookTimeSeconds, published } = details;
  const amounts = [servings, prepTimeSeconds, cookTimeSeconds];
  if (amounts.some(amount => amount != null && amount < 0) || servings === 0) {
    refuse('Servings and times are more than nothing');
  }
  const prep = prepTimeSeconds ?? recipe.prepTimeSeconds;
  const cook = cookTimeSeconds ?? recipe.cookTimeSeconds;
  const changesTime = prepTimeSeconds != null || cookTimeSeconds != null;
  const idIn = (table: 'courses' | 'cuisines', id?: string | null) =>
    id ? one<{ id: number }>(`SELECT id FROM ${table} WHERE id = ?`, Number(id))?.id : undefined;
  changeRow('recipes', recipe.id, {
    ...given({ servings, prepTimeSeconds, cookTimeSeconds, published }),
    title: title == null ? undefined : checkedTitle(title),
    description: description == null ? undefined : checkedText(description),
    timeSeconds: changesTime ? (prep ?? 0) + (cook ?? 0) : undefined,
    courseId: idIn('courses', details.classifiedCourseId),
    cuisineId: idIn('cuisines', details.classifiedCuisineId),
    publishedAt: published && !recipe.published ? new Date().toISOString() : undefined,
  });
  if (details.imageUrls) setPictures(user, recipe, details.imageUrls);
}
