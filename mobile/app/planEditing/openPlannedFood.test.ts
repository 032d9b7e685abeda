import { appStore } from '../core/store/appStore';
import { startFlow } from '../core/store/testing';
import { planItem } from '../plans/testing';
import { getRecipeState } from '../recipes/recipeState';
import { openPlannedFood } from './openPlannedFood';

test('a planned recipe opens with its planned number of servings', () => {
  startFlow(function* nothing() {});
  const recipe = { id: '3', servings: 4 } as never;
  openPlannedFood(planItem({ servings: 6, recipe }).node);
  expect(getRecipeState(appStore.getState()).scaledRecipeServings).toEqual({ 3: 1.5 });
});
