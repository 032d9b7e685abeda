import { client } from '../core/data/client';
import { answerTo } from '../core/data/testing';
import { QUERY_CORE_INGREDIENTS_WITH_CATEGORY } from '../products/catalog/ingredientsCatalog';
import { categoryOfText } from './foodOnList';

const food = (id: string, name: string, aisle: string) => ({
  node: { id, name, defaultCategory: { id, name, parent: { id: `1${id}`, name: aisle } } },
});

test('without a connection, frozen and canned food already stands where it will stay', async () => {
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
  const aisleOf = (text: string) => categoryOfText(text)?.parent?.name;
  expect(['peas', 'frozen peas', '2 cans peas'].map(aisleOf)).toEqual([
    'Produce',
    'Meal',
    'Pasta, Sauces, Grain',
  ]);
  expect(categoryOfText('frozen pizza')?.id).toBe('3');
});
