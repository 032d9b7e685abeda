import { track } from '../core/analytics/track';
import { send } from '../core/graphql/send';
import { currentScreenName } from '../core/navigation/navigationState';
import { closeSheet } from '../core/sheets';
import { appStore } from '../core/store/appStore';
import { ToastService } from '../core/toast/toastService';
import type { Maybe } from '../core/utils/maybe';
import { CREATE_PURCHASE_MUTATION } from '../pantry/catalog/purchaseChangesCatalog';
import { addProductToPlan } from '../plans/planActions';
import { ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION } from '../shoppingList/catalog/shoppingListChangesCatalog';
import { nameOfLine, type RecipeLine } from './recipeLine';

async function addToShoppingList(line: RecipeLine) {
  closeSheet();
  const ingredientId = line.coreIngredient?.id ?? '';
  if (!(await send(ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION, { ingredientId }))) return;
  ToastService.showToast(`${nameOfLine(line)} was added to your Shopping List`);
  const from = { came_from: 'recipeIngredientModal' };
  track('ADDED_TO_SHOPPING_LIST', { count: 1, type: 'ingredient', ...from });
}

async function addToPantry(productId: string) {
  const from = { came_from: currentScreenName() };
  track('PURCHASE_ADDED', {
    product_id: productId,
    search_term: '',
    type: 'recipe detail page',
    ...from,
  });
  closeSheet();
  const created = await send(CREATE_PURCHASE_MUTATION, { productId }, ({ purchase }) => purchase);
  if (created) ToastService.showToast('The product was added to your pantry');
}

function addToPlan(productId: string) {
  closeSheet();
  appStore.dispatch(addProductToPlan({ productId }));
}

/** The actions for an ingredient that the pantry doesn't contain. Each closes the sheet first. */
export const ingredientAdditions = (line: RecipeLine, productId: Maybe<string>) => ({
  addToShoppingList: () => addToShoppingList(line),
  onCreatePurchase: productId ? () => addToPantry(productId) : undefined,
  addProductToPlan: productId ? () => addToPlan(productId) : undefined,
});
