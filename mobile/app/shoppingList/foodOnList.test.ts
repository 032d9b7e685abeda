import { client } from '../core/data/client';
import { answerTo, OFFLINE } from '../core/data/testing';
import { ToastService } from '../core/toast/toastService';
import { QUERY_CORE_INGREDIENTS_WITH_CATEGORY } from '../products/catalog/ingredientsCatalog';
import { SHOPPING_LIST_QUERY } from './catalog/shoppingListCatalog';
import { ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION } from './catalog/shoppingListChangesCatalog';
import { itemOfFood, itemOfText, rowOfFood } from './foodOnList';
import { addToList } from './productsOnList';
import { knowProduct, listed, setList } from './testing';

jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();

const food = (id: string, name: string, aisle: string) => ({
  node: { id, name, defaultCategory: { id, name, parent: { id: `1${id}`, name: aisle } } },
});

test('without a connection, food already stands where it will stay, in one row for each aisle', async () => {
  answerTo(QUERY_CORE_INGREDIENTS_WITH_CATEGORY, {
    allIngredients: {
      edges: [
        food('1', 'peas', 'Produce'),
        food('2', 'ice cream', 'Meal'),
        food('3', 'frozen pizza', 'Meal'),
        food('4', 'lentils', 'Pasta, Sauces, Grain'),
      ],
    },
  });
  await client.query({ query: QUERY_CORE_INGREDIENTS_WITH_CATEGORY });
  const aisleOf = (text: string) => itemOfText(text).category?.parent?.name;
  expect(['peas', 'frozen peas', '2 cans peas'].map(aisleOf)).toEqual([
    'Produce',
    'Meal',
    'Pasta, Sauces, Grain',
  ]);
  expect(itemOfText('frozen pizza').category?.id).toBe('3');

  expect(itemOfText('3 peas')).toMatchObject({ title: 'peas', quantity: 3, group: { id: '1' } });
  expect(itemOfFood('1').group).toEqual(itemOfText('Peas').group);

  // The list already has something of this food.
  const peas = {
    __typename: 'CoreIngredientNode',
    id: '1',
    defaultUnit: null,
    defaultProduct: null,
  };
  setList({ node: { ...listed('9', '99').node, coreIngredient: peas as never } });
  knowProduct('100', '1');
  answerTo(ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION).mockRejectedValue(OFFLINE);
  await addToList([{ id: '100' }]);
  const list = client.readQuery({ query: SHOPPING_LIST_QUERY })?.shoppingList;
  expect(list?.shoppinglistitemSet.edges[0].node).toMatchObject({
    group: { id: '1' },
    category: { id: '1' },
  });
  expect(rowOfFood('1', itemOfText('frozen peas').category).group.id).toBe('12000001');
});
