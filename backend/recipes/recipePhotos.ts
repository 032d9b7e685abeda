import { changed } from '../core/changes/events.ts';
import { addRow, transaction } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { publishProgress } from '../core/processes/progress.ts';
import { expectPicture } from '../core/web/uploads.ts';
import { queueMessage } from '../messages/queue.ts';
import { readLater, readPhotosWith } from '../photos/photosToRead.ts';
import type { RecipePage } from '../photos/recipePages/recipePage.ts';
import { announceImport } from './announceImport.ts';
import { collectImport } from './collections.ts';
import { markDoubtfulLines } from './doubtfulLines.ts';
import { recipeChanged } from './recipeFacts.ts';
import { replaceLines, replaceSteps } from './recipeText.ts';

const CHANNEL = 'recipeimageimportprogress';

/** Adds the recipe as a draft, so that the household can check it before it is published. */
function addRecipe(user: User, page: RecipePage) {
  const { title, servings, ingredients, doubtfulIngredients, steps } = page;
  return transaction(() => {
    const id = addRow('recipes', {
      title: title ?? 'Recipe from a photo',
      servings,
      importType: 'PHOTO',
      publishedById: user.id,
    });
    if (ingredients.length > 0) replaceLines(id, ingredients.join('\n'));
    markDoubtfulLines(id, doubtfulIngredients);
    if (steps.length > 0) replaceSteps(id, steps.join('\n'));
    recipeChanged(id);
    collectImport(user, id);
    queueMessage(user.id, 'RECIPE_IMPORT_COMPLETE', String(id));
    return id;
  });
}

function storeRecipe(user: User, page: RecipePage) {
  if (page.ingredients.length === 0 && page.steps.length === 0) {
    return publishProgress(CHANNEL, user.id, { error: 'No recipe was found in the photo' });
  }
  const recipeId = addRecipe(user, page);
  changed(user.householdId, 'collections');
  announceImport(user, recipeId, false);
  publishProgress(CHANNEL, user.id, { success: true, recipe_id: String(recipeId) });
}

readPhotosWith(
  CHANNEL,
  { rows: 'pageRows', find: (sections, read) => read('recipeIn', sections) },
  storeRecipe,
);

export const recipePhotoResolvers = defineResolvers({
  Mutation: {
    getRecipeFromImageUploadUrlMutation: (_, __, context) => expectPicture(context),
    saveRecipeByImageMutation(_, { imageUrls }, context) {
      readLater(context.requireUser(), CHANNEL, imageUrls ?? []);
    },
  },
});
