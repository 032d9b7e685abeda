import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderSheet } from '../../components/testing';
import { changeLoginState } from '../../core/actions/sessionActions';
import { client } from '../../core/data/client';
import { sendChanges } from '../../core/data/connection';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { ONBOARDING_MUTATION } from '../../core/onboarding/onboardingProgress';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa, rosasHousehold } from '../../core/user/testing';
import { HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY } from '../../products/catalog/ingredientsCatalog';
import { ADD_RECIPE_TO_SHOPPING_LIST_MUTATION } from '../../shoppingList/catalog/shoppingListChangesCatalog';
import { RECIPE_QUERY } from '../catalog/recipesCatalog';
import { AddRecipeToShoppingListModal } from './AddRecipeToShoppingListModal';

const line = { id: '51', baseIngredient: 'stardust', rawIngredientString: '1 cup stardust' };
answerTo(RECIPE_QUERY, {
  recipe: { id: '5', title: 'Soup', recipeingredientSet: { edges: [{ node: line }] } },
});
answerTo(HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY);
answerTo(ONBOARDING_MUTATION);
const add = answerTo(ADD_RECIPE_TO_SHOPPING_LIST_MUTATION);
const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();

const ADDED = 'Soup was added to your shopping list';

async function open(scaleFactor?: number) {
  knowRosa({ household: rosasHousehold });
  const sheet = <AddRecipeToShoppingListModal recipe={{ id: '5' }} scaleFactor={scaleFactor} />;
  const store = await renderSheet(sheet);
  await act(async () => {
    store.dispatch(changeLoginState(true));
    await client.query({
      query: HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY,
      fetchPolicy: 'network-only',
    });
  });
  return store;
}

test.each([
  ['saved', async () => ({ addRecipeToShoppingList: { success: true } }), false, [[ADDED]]],
  [
    'refused',
    async () => ({ addRecipeToShoppingList: { success: false, message: 'No' } }),
    true,
    [['No']],
  ],
  ['offline', () => Promise.reject(OFFLINE), false, []],
] as const)('%s: the sheet stays open only after a refusal', async (_, answer, isOpen, toasts) => {
  told.mockClear();
  add.mockImplementation(answer as never);
  const store = await open();
  await fireEvent.press(await screen.findByText('Stardust'));
  await fireEvent.press(screen.getByText(/^Add 1 ingredient/));
  await act(settled);
  expect(store.getState().modal.optionsModal.modalVisible).toBe(isOpen);
  expect(told.mock.calls).toEqual(toasts);
  // The connection is back.
  add.mockResolvedValue({ addRecipeToShoppingList: { success: true } });
  await act(sendChanges);
});

test('a recipe that doesn’t tell its servings is scaled, too', async () => {
  await open(2);
  await fireEvent.press(await screen.findByLabelText('More'));
  expect(await screen.findByText('SCALED 3X')).toBeTruthy();
});
