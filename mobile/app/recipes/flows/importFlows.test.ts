import { WEBSOCKET_EVENT_IMPORT_RECIPE } from '../../core/actions/actionTypes';
import { login } from '../../core/actions/sessionActions';
import { answerTo } from '../../core/data/testing';
import { settled, startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { ALL_RECIPE_COLLECTIONS_QUERY } from '../catalog/recipeCollectionsCatalog';
import { IMPORT_RECIPE_PREVIEW_QUERY } from '../catalog/recipesCatalog';
import { getRecipeState } from '../recipeState';
import { recipeImportsFlow } from './importFlows';

test('an import is shown while it runs, and a message tells its end', async () => {
  const toast = jest.spyOn(ToastService, 'showToastWithAction').mockReturnValue();
  answerTo(IMPORT_RECIPE_PREVIEW_QUERY, { recipe: { id: '8', title: 'Cherry Pie' } });
  answerTo(ALL_RECIPE_COLLECTIONS_QUERY, {
    householdRecipeCollections: {
      edges: [{ node: { id: '3', name: 'Imported', isDefault: true, isActive: true } }],
    },
  });
  const store = startFlow(recipeImportsFlow);
  store.dispatch(login());
  const hear = async (...messages: boolean[]) => {
    for (const loading of messages) {
      const payload = { payload_type: 'import_recipe', recipe_id: '8', loading };
      store.dispatch({ type: WEBSOCKET_EVENT_IMPORT_RECIPE, payload });
    }
    await settled();
    return getRecipeState(store.getState()).loadingImportRecipeIds['8'];
  };

  expect(await hear(true)).toMatchObject({ title: 'Cherry Pie' });
  expect(toast).not.toHaveBeenCalled();
  expect(await hear(false)).toBeUndefined();
  expect(toast).toHaveBeenCalledTimes(1);
  // The preview arrives after the import has already ended.
  expect(await hear(true, false)).toBeUndefined();
});
