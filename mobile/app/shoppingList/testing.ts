import { client } from '../core/data/client';
import { newListProductGQL } from './catalog/listFields';
import { SHOPPING_LIST_QUERY, type ShoppingListItemNode } from './catalog/shoppingListCatalog';

const milk = (id: string) => ({
  __typename: 'ProductNode' as const,
  id,
  productName: 'Milk',
  weight: null,
  quantityInGramsOrMl: null,
  defaultUnit: null,
  largeImageFile: null,
});

/** Stores a product as if a screen had read it, because only known products show at once. */
export const knowProduct = (id: string, foodId?: string) =>
  client.writeFragment({
    fragment: newListProductGQL,
    fragmentName: 'newListProduct',
    data: { ...milk(id), category: null, coreIngredient: foodId ? { id: foodId } : null },
  });

/** Returns a product as an item of the household's list. */
export const listed = (id: string, productId: string, quantity = 1) => ({
  node: {
    __typename: 'ShoppingListItemNode' as const,
    id,
    title: 'Milk',
    itemType: 'PRODUCT' as ShoppingListItemNode['itemType'],
    quantity,
    quantityInGramsOrMl: null,
    onTheList: true,
    completed: false,
    quantityInBag: null,
    deleted: false,
    createdAt: '2024-03-01T00:00:00Z',
    product: milk(productId),
    group: null as ShoppingListItemNode['group'],
    unit: null,
    user: null,
    coreIngredient: null,
    recipeIngredient: null,
    category: null,
    temporaryId: null,
  },
});

export function setList(...edges: ReturnType<typeof listed>[]) {
  const shoppingList = {
    __typename: 'ShoppingListNode',
    id: '1',
    completedAt: null,
    store: null,
    shoppinglistrecipeSet: { totalCount: 0, edges: [] },
    shoppingListItemsNotOnTheList: [],
    shoppinglistitemSet: { totalCount: edges.length, edges },
  };
  client.writeQuery({ query: SHOPPING_LIST_QUERY, data: { shoppingList } });
}
