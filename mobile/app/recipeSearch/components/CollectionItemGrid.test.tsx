/*
 * Checks what CollectionItemGrid reports when its tiles are pressed: the arguments of the two
 * navigation callbacks, and the actions that add a recipe to a plan or remove it. A saga beside
 * the rendered grid records the actions.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { takeEvery } from 'typed-redux-saga';
import { renderWithStore } from '../../components/testing';
import type { CollectionItemEdge } from '../catalog/collectionItemsCatalog';
import { CollectionItemGrid } from './CollectionItemGrid';

/**
 * The cast allows nodes with only the fields that a test needs.
 */
const node = (id: string, content: object) =>
  ({ node: { id, ...content } }) as unknown as CollectionItemEdge;
const soup = node('c1', { recipe: { id: '5', title: 'Soup' } });
const milk = node('c2', { product: { id: '8', productName: 'Milk' } });
/**
 * Neither a recipe nor a product, so the grid has to cope with an item that has nothing to show.
 */
const nothing = node('c3', {});

/**
 * Renders three items in a row by default, because only four form a square. The given props come
 * last and replace the defaults.
 */
async function show(props: Partial<ComponentProps<typeof CollectionItemGrid>>) {
  const open = { navToRecipeDetail: jest.fn(), navToProductDetail: jest.fn() };
  const sent = jest.fn();
  await renderWithStore(
    <CollectionItemGrid
      addingTo="PLAN"
      index={2}
      item={[soup, milk, nothing]}
      {...open}
      {...props}
    />,
    function* hear() {
      // Records every action that reaches the saga. The tests read the first recorded one, so an
      // action dispatched before the press would break them.
      yield* takeEvery('*', sent);
    },
  );
  return { ...open, sent };
}

// The position belongs to the block, not to the tile: index 2 gives 2 + 1 = 3 for both the first
// and the second item.
test('all recipes and products of the third block are opened with the position 3', async () => {
  const { navToRecipeDetail, navToProductDetail } = await show({});
  await fireEvent.press(screen.getByLabelText('Soup'));
  await fireEvent.press(screen.getByText('Milk'));
  expect(navToRecipeDetail).toHaveBeenCalledWith({
    recipe: soup.node.recipe,
    recipePosition: 3,
    item: soup,
  });
  expect(navToProductDetail).toHaveBeenCalledWith({
    product: milk.node.product,
    productPosition: 3,
  });
});

// With a made-up collection the id c1 must not reach the plan, so undefined is expected in its
// place.
test.each([
  [false, 'c1'],
  [true, undefined],
])('a recipe is added as an item of its collection, made up: %s', async (fakeCollection, id) => {
  const { sent } = await show({ item: [soup], fakeCollection });
  await fireEvent.press(screen.getByLabelText('Add Soup to plan'));
  expect(sent.mock.calls[0][0]).toMatchObject({
    type: 'ADD_RECIPE_TO_PLAN',
    payload: { recipeId: '5', collectionItemId: id },
  });
});

test('a recipe in a plan can be removed', async () => {
  const planned = { node: { id: '70' } } as never;
  // The key is the recipe's id, which matches soup's '5' because object keys are strings. The
  // removal then has to carry the plan item's id, 70, and not the collection item's id, c1.
  const { sent } = await show({ item: [soup], addedRecipeIds: { 5: planned } });
  await fireEvent.press(screen.getByLabelText('Remove Soup from plan'));
  expect(sent.mock.calls[0][0]).toMatchObject({
    type: 'REMOVE_ITEM_FROM_PLAN',
    payload: { recipeId: '5', planItemId: '70', noToast: true },
  });
});
