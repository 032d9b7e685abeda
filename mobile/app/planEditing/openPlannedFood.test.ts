import { appStore } from '../core/store/appStore';
import { startFlow } from '../core/store/testing';
import { planItem } from '../plans/testing';
import { getRecipeState } from '../recipes/recipeState';
import { openPlannedFood } from './openPlannedFood';

test.each([
  ['for four people', 4, 1.5],
  ['that doesn’t tell its servings', null, 6],
])('a recipe %s opens with its planned number of servings', (_, servings, factor) => {
  startFlow(function* nothing() {});
  const recipe = { id: '3', servings } as never;
  openPlannedFood(planItem({ servings: 6, recipe }).node);
  expect(getRecipeState(appStore.getState()).scaledRecipeServings).toEqual({ 3: factor });
});
