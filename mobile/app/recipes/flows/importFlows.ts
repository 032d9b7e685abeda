import type { Action } from 'redux';
import { call, delay, put, race, take, takeEvery } from 'typed-redux-saga';
import { WEBSOCKET_EVENT_IMPORT_RECIPE } from '../../core/actions/actionTypes';
import { readNow } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import { currentScreenName } from '../../core/navigation/navigationState';
import { ToastService } from '../../core/toast/toastService';
import type { WebsocketEvent } from '../../core/websocket/generalChannel';
import { IMPORT_RECIPE_PREVIEW_QUERY } from '../catalog/recipesCatalog';
import { getImportedCollectionId } from '../getImportedCollectionId';
import { openImportedRecipes } from '../openImportedRecipes';
import { setImportingRecipeLoading } from '../recipeState';

const READY_TOAST_MS = 10_000;
/** After this time an import counts as ended, because the message about its end can get lost. */
const LONGEST_IMPORT_MS = 60_000;

/**
 * On these screens no toast is needed, because they show themselves that the recipe has arrived.
 */
const SCREENS_OF_IMPORT = ['ScanRecipeLoadingContainer', 'RecipeFoundLoading'];

type ImportEvent = WebsocketEvent<'import_recipe'>;

const readPreview = (id: string) => readNow(IMPORT_RECIPE_PREVIEW_QUERY, { id });

function* showPreview(recipeId: string) {
  const { recipe } = yield* call(readPreview, recipeId);
  yield* put(setImportingRecipeLoading({ recipeId, recipe }));
  yield* delay(LONGEST_IMPORT_MS);
}

function* showWhileImporting(recipeId: string) {
  const isOver = (action: Action) => {
    if (action.type !== WEBSOCKET_EVENT_IMPORT_RECIPE) return false;
    const { recipe_id, loading } = (action as ImportEvent).payload;
    return recipe_id === recipeId && !loading;
  };
  yield* race([call(showPreview, recipeId), take(isOver)]);
  yield* put(setImportingRecipeLoading({ recipeId }));
}

function* followImportTask({ payload }: ImportEvent) {
  const { recipe_id: recipeId, loading } = payload;
  try {
    if (loading) {
      yield* call(showWhileImporting, recipeId);
      return;
    }
    if (SCREENS_OF_IMPORT.includes(currentScreenName() ?? '')) return;
    const collectionId = yield* call(getImportedCollectionId);
    if (!collectionId) return;
    ToastService.showToastWithAction(
      '🎉  Your recipe has finished importing and is ready for review!',
      'VIEW',
      () => openImportedRecipes(collectionId),
      undefined,
      READY_TOAST_MS,
    );
  } catch (error) {
    // The recipe was imported, even if the message could not be shown.
    logError(error);
  }
}

/** Shows recipes while they are imported from the web, and tells the user when they are ready. */
export function* recipeImportsFlow() {
  yield* takeEvery(WEBSOCKET_EVENT_IMPORT_RECIPE, followImportTask);
}
