import { change } from '../core/data/change';
import { client } from '../core/data/client';
import { readNow } from '../core/data/read';
import { answerTo, OFFLINE } from '../core/data/testing';
import { signInForEachTest } from '../core/session/testing';
import { settled } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import {
  ADD_TO_RECIPE_COLLECTION_MUTATION,
  DELETE_FROM_RECIPE_COLLECTION_MUTATION,
  DELETE_RECIPE_COLLECTION_MUTATION,
  RECIPE_COLLECTIONS,
  SAVED_RECIPE_COUNT_QUERY,
} from './catalog/recipeCollectionsCatalog';
import { RECIPE_QUERY } from './catalog/recipesCatalog';
import { collectionChanges } from './changeCollections';
import { RECIPE_IN_COLLECTION } from './recipeInCollection';
import './savedRecipes';

jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();

const collection = (id: string, recipeIds: string[]) => ({ node: { id, name: id, recipeIds } });
const put = (recipeId: string, collectionId: string, isIn: boolean) =>
  change(RECIPE_IN_COLLECTION, { recipeId, collectionId, isIn });

signInForEachTest();

test.each([
  ['nothing was changed', () => {}, ['pie', 'cake'], 2],
  ['one was saved', () => put('soup', 'dinners', true), ['pie', 'cake', 'soup'], 3],
  ['one was also saved elsewhere', () => put('pie', 'dinners', true), ['pie', 'cake'], 2],
  ['one left one of its collections', () => put('cake', 'baking', false), ['pie', 'cake'], 2],
  ['one left its only collection', () => put('pie', 'baking', false), ['cake'], 1],
  ['one is also in a hidden one', () => put('pie', 'baking', false), ['pie', 'cake'], 2, ['pie']],
  ['a collection was deleted', () => collectionChanges.remove('baking'), ['cake'], 1],
])(
  'without a connection, recipes are saved as long as a collection has them: %s',
  async (_, act, saved, count, hiddenSavedRecipeIds: string[] = []) => {
    answerTo(RECIPE_COLLECTIONS.query, {
      householdRecipeCollections: {
        edges: [collection('baking', ['pie', 'cake']), collection('dinners', ['cake'])],
      },
      hiddenSavedRecipeIds,
    });
    answerTo(SAVED_RECIPE_COUNT_QUERY, { savedRecipeCount: 2 });
    const recipes = ['pie', 'cake', 'soup'];
    answerTo(RECIPE_QUERY).mockImplementation(async ({ id }) => ({
      recipe: { id, isUserFavorite: id !== 'soup' },
    }));
    answerTo(ADD_TO_RECIPE_COLLECTION_MUTATION).mockRejectedValue(OFFLINE);
    answerTo(DELETE_FROM_RECIPE_COLLECTION_MUTATION).mockRejectedValue(OFFLINE);
    answerTo(DELETE_RECIPE_COLLECTION_MUTATION).mockRejectedValue(OFFLINE);
    await readNow(RECIPE_COLLECTIONS.query, RECIPE_COLLECTIONS.variables);
    await readNow(SAVED_RECIPE_COUNT_QUERY);
    for (const id of recipes) await readNow(RECIPE_QUERY, { id });

    act();
    await settled();
    const isSaved = (id: string) =>
      client.readQuery({ query: RECIPE_QUERY, variables: { id } }, true)?.recipe?.isUserFavorite;
    expect(recipes.filter(isSaved)).toEqual(saved);
    expect(client.readQuery({ query: SAVED_RECIPE_COUNT_QUERY }, true)?.savedRecipeCount).toBe(
      count,
    );
  },
);
