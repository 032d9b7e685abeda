import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { client } from '../../core/data/client';
import { ToastService } from '../../core/toast/toastService';
import { QUERY_CORE_INGREDIENTS } from '../../products/catalog/ingredientsCatalog';
import * as listActions from '../../shoppingList/listActions';
import { listed, setList } from '../../shoppingList/testing';
import SearchNewItemsContainer from './SearchNewItemsContainer';

const ingredient = (id: string, name: string) => ({
  node: { __typename: 'CoreIngredientNode' as const, id, name, isRecipeIngredient: true },
});

test('the lines of a pasted list are shown in one, which can be longer than an item', async () => {
  await renderWithStore(<SearchNewItemsContainer />);
  const field = screen.getByPlaceholderText('What would you like to add?');
  await act(async () => fireEvent.changeText(field, '- milk\n- eggs\n'));
  expect(field).toHaveProp('value', '- milk • - eggs');
  const type = async (text: string) => {
    await act(async () => fireEvent.changeText(field, text));
    return field.props.value.length;
  };
  expect(await type('napkins\n'.repeat(50))).toBeGreaterThan(400);
  expect(await type('napkins, '.repeat(50))).toBe(450);
  expect(await type('napkins '.repeat(50))).toBe(200);
  const shown = jest.spyOn(ToastService, 'showToast').mockReturnValue();
  await type('napkins\n'.repeat(500).slice(0, 3000 - 3));
  expect(shown).not.toHaveBeenCalled();
  await type('paper napkins\n'.repeat(500).slice(0, 3000));
  expect(shown).toHaveBeenCalledTimes(1);
  expect(field.props.value).toMatch(/paper napkins$/);
});

test('a plain word on the list is checked, but not what only a recipe needs', async () => {
  const edges = [ingredient('1', 'pizza'), ingredient('2', 'pizza dough')];
  client.writeQuery({
    query: QUERY_CORE_INGREDIENTS,
    data: { allIngredients: { edges } },
  });
  const item = listed('9', '100');
  setList(
    { node: { ...item.node, title: 'Pizza' } },
    { node: { ...item.node, id: '10', title: 'Pizza dough', itemType: 'RECIPE' } },
  );
  await renderWithStore(<SearchNewItemsContainer />);
  const field = screen.getByPlaceholderText('What would you like to add?');
  await act(async () => fireEvent.changeText(field, 'pizz'));
  const isPressable = (name: RegExp) =>
    !screen.getByRole('button', { name }).props.accessibilityState.disabled;
  expect([isPressable(/^Pizza\W*$/), isPressable(/^Pizza dough/)]).toEqual([false, true]);
});

test('an amount is kept with the food that completes it, and the whole bar adds the typed text', async () => {
  client.writeQuery({
    query: QUERY_CORE_INGREDIENTS,
    data: { allIngredients: { edges: [ingredient('3', 'apples')] } },
  });
  setList({ node: { ...listed('9', '100').node, title: 'Apples' } });
  const add = jest.spyOn(listActions, 'addToListUnlessUndone').mockReturnValue(undefined as never);
  await renderWithStore(<SearchNewItemsContainer />);
  const field = screen.getByPlaceholderText('What would you like to add?');
  const type = () => act(async () => fireEvent.changeText(field, '2 lbs app'));
  await type();
  await fireEvent.press(screen.getByText('Apples'));
  await type();
  await fireEvent.press(screen.getByText("Add '2 lbs app' to Shopping List"));
  expect(add.mock.calls).toEqual([['2 lbs apples'], ['2 lbs app']]);
});
