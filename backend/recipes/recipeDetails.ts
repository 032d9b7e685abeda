import { isTooLong, TEXT_TOO_LONG } from '../accounts/accounts.ts';
import { acceptedFields, type ChangeTime } from '../core/changes/changeTimes.ts';
import { editedList } from '../core/changes/editedList.ts';
import { addRow, all, changeRow, run, scalar } from '../core/database/database.ts';
import { named } from '../core/database/sql.ts';
import type { User } from '../core/graphql/context.ts';
import type { Arguments } from '../core/graphql/contract.d.ts';
import { refuse, refuseLonger } from '../core/refusals/errors.ts';
import { checkNumberOfPictures } from '../core/web/pictureQuota.ts';
import { uploadedPath } from '../core/web/storedPictures.ts';
import { MOST_SECONDS } from './longestRecipe.ts';
import type { Recipe, RecipeImage } from './tables.ts';

const LONGEST_TEXT = 5000;

export function checkedText(text: string) {
  refuseLonger(text, LONGEST_TEXT);
  return text.trim();
}

export function checkedTitle(text: string) {
  if (!text.trim()) refuse('A recipe needs a name');
  return isTooLong(text) ? refuse(TEXT_TOO_LONG) : text.trim();
}

type Pictures = Pick<Arguments['Mutation.editRecipe'], 'imageUrls' | 'shownImageUrls'>;

/** The first picture becomes the recipe's main picture, and the others are shown beside it. */
function changePictures(user: User, recipe: Recipe, { imageUrls, shownImageUrls }: Pictures) {
  const others = all<RecipeImage>`
    SELECT * FROM recipeImages WHERE recipeId = ${recipe.id} ORDER BY position`;
  const stored = [recipe.imageFile, ...others.map(({ imageFile }) => imageFile)].filter(
    file => file !== null,
  );
  const storedFile = (address: string | null) =>
    stored.find(file => address?.endsWith(file)) ?? address;
  const edit = {
    chosen: (imageUrls ?? []).map(storedFile),
    shown: shownImageUrls?.map(storedFile),
  };
  const chosen = editedList<string | null>(stored, edit);
  checkNumberOfPictures(chosen);
  const [main, ...beside] = chosen.map(file =>
    file && stored.includes(file)
      ? file
      : (uploadedPath(user, file) ?? refuse('This picture was not uploaded')),
  );
  changeRow('recipes', recipe.id, { imageFile: main ?? null });
  run`DELETE FROM recipeImages WHERE recipeId = ${recipe.id}`;
  for (const [position, imageFile] of beside.entries()) {
    addRow('recipeImages', { recipeId: recipe.id, imageFile, position });
  }
}

type RecipeDetails = Omit<Arguments['Mutation.editRecipe'], 'recipeId'>;

/** Changes what describes the recipe as a whole, except for what somebody has changed later. */
export function editDetails(
  user: User,
  recipe: Recipe,
  details: RecipeDetails,
  changeTime: ChangeTime,
) {
  const { title, description, servings, prepTimeSeconds, cookTimeSeconds, published } = details;
  const amounts = [servings, prepTimeSeconds, cookTimeSeconds];
  if (amounts.some(amount => amount != null && amount < 0) || servings === 0) {
    refuse('Servings and times must be greater than zero');
  }
  if (Math.max(prepTimeSeconds ?? 0, cookTimeSeconds ?? 0) > MOST_SECONDS) {
    refuse('A recipe can take half a year at most');
  }
  const idIn = (table: 'courses' | 'cuisines', id?: string | null) =>
    id ? scalar<number>`SELECT id FROM ${named(table)} WHERE id = ${Number(id)}` : undefined;
  const fields = {
    servings: servings ?? undefined,
    prepTimeSeconds: prepTimeSeconds ?? undefined,
    cookTimeSeconds: cookTimeSeconds ?? undefined,
    published: published ?? undefined,
    title: title == null ? undefined : checkedTitle(title),
    description: description == null ? undefined : checkedText(description),
    courseId: idIn('courses', details.classifiedCourseId),
    cuisineId: idIn('cuisines', details.classifiedCuisineId),
  };
  const accepted = acceptedFields('recipes', recipe.id, fields, changeTime);
  const { prepTimeSeconds: prep, cookTimeSeconds: cook } = { ...recipe, ...accepted };
  const changesTime = accepted.prepTimeSeconds != null || accepted.cookTimeSeconds != null;
  changeRow('recipes', recipe.id, {
    ...accepted,
    timeSeconds: changesTime ? (prep ?? 0) + (cook ?? 0) : undefined,
    publishedAt: published && !recipe.published ? new Date().toISOString() : undefined,
  });
  if (details.imageUrls) changePictures(user, recipe, details);
}
