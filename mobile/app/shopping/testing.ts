/*
 * Puts a shopping list straight into the Apollo cache, so that tests can show components a list
 * without a request. `listed` makes the single edges, and `setList` writes them as the result of
 * the list query.
 */
import { client } from '../core/graphql/client';
import { SHOPPING_LIST_QUERY } from './catalog/shoppingListCatalog';

/** A product as an item of the household's list. */
export const listed = (id: string, productId: string, quantity = 1) => ({
  node: {
    __typename: 'ShoppingListItemNode' as const,
    id,
    title: 'Milk',
    itemType: 'PRODUCT' as const,
    quantity,
    onTheList: true,
    completed: false,
    createdAt: '2024-03-01T00:00:00Z',
    product: {
      __typename: 'ProductNode' as const,
      id: productId,
      productName: 'Milk',
      weight: null,
      largeImageFile: null,
    },
  },
});

/**
 * The total follows from the edges passed in, and a call without arguments writes an empty list.
 */
export const setList = (...edges: ReturnType<typeof listed>[]) =>
  client.writeQuery({
    query: SHOPPING_LIST_QUERY,
    data: { shoppingList: { id: '1', shoppinglistitemSet: { totalCount: edges.length, edges } } },
  });
