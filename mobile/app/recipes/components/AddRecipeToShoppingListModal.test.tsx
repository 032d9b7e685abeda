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
import { UNITS_QUERY } from '../../shoppingList/catalog/shoppingListCatalog';
import { ADD_RECIPE_TO_SHOPPING_LIST_MUTATION } from '../../shoppingList/catalog/shoppingListChangesCatalog';
import { RECIPE_QUERY } from '../catalog/recipesCatalog';
import { AddRecipeToShoppingListModal } from './AddRecipeToShoppingListModal';

const line = { id: '51', baseIngredient: 'stardust', rawIngredientString: '1 cup stardust' };
answerTo(RECIPE_QUERY, {
  recipe: { id: '5', title: 'Soup', recipeingredientSet: { edges: [{ node: line }] } },
});
answerTo(HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY);
answerTo(ONBOARDING_MUTATION);
const units = ['cup', 'tablespoon'].map(name => ({
  node: { id: name, name, pluralName: `${name}s` },
}));
answerTo(UNITS_QUERY, { units: { edges: units } });
const add = answerTo(ADD_RECIPE_TO_SHOPPING_LIST_MUTATION);
const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();

const ADDED = 'Soup was added to your shopping list';

async function open(scaleFactor?: number, id = '5') {
  knowRosa({ household: rosasHousehold });
  const sheet = <AddRecipeToShoppingListModal recipe={{ id }} scaleFactor={scaleFactor} />;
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

const flour = (id: string, rawIngredientString: string, quantity?: number, unit?: string) => ({
  node: {
    id,
    baseIngredient: 'flour',
    rawIngredientString,
    imperialUnitQuantity: quantity,
    quantityInGramsOrMl: quantity && quantity * (unit === 'cup' ? 120 : 8),
    unitName: unit,
    unitOfMeasurement: unit ? { defaultAbbreviationPlural: `${unit}s` } : null,
    coreIngredient: { id: '7', name: 'flour' },
  },
});

test.each([
  ['6 cups', [flour('1', '1 cup flour', 1, 'cup'), flour('2', '2 cups flour', 2, 'cup')]],
  [
    '2 cups + 4 tablespoons',
    [flour('1', '1 cup flour', 1, 'cup'), flour('2', '2 tbsp flour', 2, 'tablespoon')],
  ],
  ['2 cups', [flour('1', 'flour to dust'), flour('2', '1 cup flour', 1, 'cup')]],
])('food that a recipe names twice is one row, with all of it: %s', async (amount, edges) => {
  answerTo(RECIPE_QUERY, { recipe: { id: '6', title: 'Pie', recipeingredientSet: { edges } } });
  await client.clearStore();
  add.mockClear();
  await open(2, '6');
  await fireEvent.press(await screen.findByText('Flour'));
  screen.getByText(amount);
  await fireEvent.press(screen.getByText(/^Add 1 ingredient/));
  await act(settled);
  expect(add.mock.calls).toMatchObject([[{ recipeIngredientIdsToAdd: ['1', '2'] }]]);
});
