import { keyValueStorage } from '../../platform/storage/keyValueStorage';
import { getRecipeState, setScaledRecipeServings } from '../../recipes/recipeState';
import { configureStore } from '../session/configureStore';
import { statePersistor } from './appStore';
import { settled } from './testing';

test('what another tab has stored since the start stays', async () => {
  const store = configureStore([]);
  await statePersistor.whenRestored('recipe');
  store.dispatch(setScaledRecipeServings({ recipeId: 'soup', scaleFactor: 2 }));
  await settled();

  const byOtherTab = {
    scaledRecipeServings: { soup: 2, cake: 3 },
    hideIngredientsInDirections: true,
  };
  await keyValueStorage.setItem('recipe', JSON.stringify(byOtherTab));
  store.dispatch(setScaledRecipeServings({ recipeId: 'soup', scaleFactor: 4 }));
  await settled();

  expect(getRecipeState(store.getState()).scaledRecipeServings).toEqual({ soup: 4 });
  expect(JSON.parse((await keyValueStorage.getItem('recipe')) ?? '')).toEqual({
    scaledRecipeServings: { soup: 4, cake: 3 },
    hideIngredientsInDirections: true,
  });
});
