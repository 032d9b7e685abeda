import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import { QUERY_CORE_INGREDIENTS } from '../../products/catalog/ingredientsCatalog';
import {
  ADD_RECIPE_INGREDIENT_MUTATION,
  EDIT_RECIPE_INGREDIENT_MUTATION,
} from '../../recipes/catalog/recipeAuthoringCatalog';
import { RECIPE_QUERY } from '../../recipes/catalog/recipesCatalog';
import { UNITS_QUERY } from '../../shoppingList/catalog/shoppingListCatalog';
import CreateRecipeAddIngredientContainer from './CreateRecipeAddIngredientContainer';

answerTo(RECIPE_QUERY);
answerTo(QUERY_CORE_INGREDIENTS);
const readUnits = answerTo(UNITS_QUERY, {
  units: { edges: [{ node: { name: 'cup', pluralName: 'cups' } }] },
});
const add = answerTo(ADD_RECIPE_INGREDIENT_MUTATION, { addRecipeIngredient: { success: true } });
const edit = answerTo(EDIT_RECIPE_INGREDIENT_MUTATION, { editRecipeIngredient: { success: true } });

async function open(itemToEdit?: object) {
  const navigation = { replace: jest.fn() };
  const route = { params: { recipe: { id: '7', title: 'Porridge' }, itemToEdit } };
  await renderWithStore(screenWith(CreateRecipeAddIngredientContainer, { navigation, route }));
  await act(settled);
  return navigation;
}

async function save() {
  await fireEvent.press(screen.getByText('SAVE'));
  await act(settled);
}

test('an ingredient without a name is not sent, and the form closes after a success', async () => {
  const navigation = await open();
  await save();
  expect(add).not.toHaveBeenCalled();
  screen.getByText('INGREDIENT CANNOT BE EMPTY');

  await fireEvent.changeText(screen.getByLabelText('INGREDIENT'), 'Oats');
  await save();
  const sent = {
    recipeId: '7',
    ingredientName: 'Oats',
    preparationNotes: '',
    quantity: 0,
    unit: '',
  };
  expect(add.mock.calls).toEqual([[sent]]);
  expect(navigation.replace).toHaveBeenCalledTimes(1);
});

test('an edited quantity may have a comma, and the unit stays', async () => {
  const node = {
    id: '3',
    unitName: 'cups',
    imperialUnitQuantity: 2,
    baseIngredient: 'oats',
  };
  await open({ node });
  await fireEvent.changeText(screen.getByLabelText('QUANTITY'), '2,5');
  await save();
  expect(edit).toHaveBeenCalledWith(
    expect.objectContaining({ recipeIngredientId: '3', quantity: 2.5, unit: 'cup' }),
  );
});

test('the unit also stays for somebody who saves before the units have been read', async () => {
  await client.clearStore();
  readUnits.mockReturnValueOnce(new Promise(() => {}));
  await open({ node: { id: '3', unitName: 'cups', baseIngredient: 'oats' } });
  await fireEvent.changeText(screen.getByLabelText('QUANTITY'), '3');
  await save();
  expect(edit).toHaveBeenLastCalledWith(expect.objectContaining({ quantity: 3, unit: 'cups' }));
});
