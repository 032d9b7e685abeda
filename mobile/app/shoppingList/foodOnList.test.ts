import { client } from '../core/data/client';
import { answerTo } from '../core/data/testing';
import { QUERY_CORE_INGREDIENTS_WITH_CATEGORY } from '../products/catalog/ingredientsCatalog';
import { itemOfFood, itemOfText, rowOfFood } from './foodOnList';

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
  expect(rowOfFood('1', itemOfText('frozen peas').category).group.id).toBe('12000001');
});
