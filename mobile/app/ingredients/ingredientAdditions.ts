import { track } from '../core/analytics/track';
import { currentScreenName } from '../core/navigation/navigationState';
import { closeSheet } from '../core/sheets';
import { appStore } from '../core/store/appStore';
import { ToastService } from '../core/toast/toastService';
import type { Maybe } from '../core/utils/maybe';
import { addToPantryOrWait } from '../pantry/addToPantry';
import { addProductToPlan } from '../plans/planActions';
import { addToListNow } from '../shoppingList/listActions';
import { nameOfLine, type RecipeLine } from './recipeLine';

async function addToShoppingList(line: RecipeLine) {
  closeSheet();
  const name = nameOfLine(line);
  if (!(await addToListNow(name, 'recipeIngredientModal', line.coreIngredient?.id))) return;
  ToastService.showToast(`${name} was added to your Shopping List`);
}

async function addToPantryNow(line: RecipeLine, productId: string) {
  const from = { came_from: currentScreenName() };
  track('PURCHASE_ADDED', {
    product_id: productId,
    search_term: '',
    type: 'recipe detail page',
    ...from,
  });
  closeSheet();
  const { coreIngredient } = line;
  const answer = await addToPantryOrWait([
    { id: productId, productName: nameOfLine(line), coreIngredient },
  ]);
  if (answer !== 'waits' && answer?.added)
    ToastService.showToast('The product was added to your pantry');
}

function addToPlan(productId: string) {
  closeSheet();
  appStore.dispatch(addProductToPlan({ productId }));
}

/** The actions for an ingredient that the pantry doesn't contain. Each closes the sheet first. */
export const ingredientAdditions = (line: RecipeLine, productId: Maybe<string>) => ({
  addToShoppingList: () => addToShoppingList(line),
  onCreatePurchase: productId ? () => addToPantryNow(line, productId) : undefined,
  addProductToPlan: productId ? () => addToPlan(productId) : undefined,
});
