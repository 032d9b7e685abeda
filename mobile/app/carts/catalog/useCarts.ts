import type { WatchQueryFetchPolicy } from '@apollo/client';
import { useMemo } from 'react';
import { graphql } from '../../core/data/graphql';
import { FOLLOWS_AT_REST, useQuery, useRecords } from '../../core/data/read';
import {
  CART_QUERY,
  CARTS_DETAILS_QUERY,
  CARTS_QUERY,
  type ShoppingCartItemEdge,
  type ShoppingCartNode,
  SWAPPABLE_PRODUCTS_QUERY,
} from './cartsCatalog';

/**
 * Reads the household's shopping list as a cart for each store nearby. The prices are refreshed
 * when the user has stopped ticking.
 */
export const useCarts = () => useQuery(CARTS_QUERY, { context: FOLLOWS_AT_REST });

export const useCartsDetails = (fetchPolicy: WatchQueryFetchPolicy = 'network-only') =>
  useQuery(CARTS_DETAILS_QUERY, { fetchPolicy });

const LISTED_FRAGMENT = graphql(`
  fragment listed on ShoppingListItemNode {
    onTheList
    completed
  }
`);

const NOTHING: readonly ShoppingCartItemEdge[] = [];
const itemsOf = ({ node }: ShoppingCartItemEdge) => node.shoppingCartItemShoppingListItems.edges;

/** Returns the cart without products that are only for these items of the list. */
function withoutItems(cart: ShoppingCartNode, gone: ReadonlySet<string>): ShoppingCartNode {
  const edges = cart.shoppingcartitemSet.edges.flatMap(line => {
    const wanted = itemsOf(line).filter(({ node }) => !gone.has(node.id));
    if (wanted.length === itemsOf(line).length) return line;
    if (wanted.length === 0) return [];
    return { node: { ...line.node, shoppingCartItemShoppingListItems: { edges: wanted } } };
  });
  return { ...cart, shoppingcartitemSet: { ...cart.shoppingcartitemSet, edges } };
}

/**
 * Reads a cart with its products. What somebody has just ticked or left out isn't bought any more,
 * also before the back end has computed the cart again.
 */
export function useCart(cartId?: string) {
  const query = useQuery(CART_QUERY, { variables: { cartId: Number(cartId) }, skip: !cartId });
  const cart = query.data?.shoppingCart;
  const lines = cart?.shoppingcartitemSet.edges ?? NOTHING;
  const itemIds = useMemo(() => lines.flatMap(itemsOf).map(({ node }) => node.id), [lines]);
  const listed = useRecords(LISTED_FRAGMENT, itemIds);
  const data = useMemo(() => {
    const isGone = (_: string, index: number) =>
      listed[index]?.onTheList === false || !!listed[index]?.completed;
    const gone = new Set(itemIds.filter(isGone));
    return cart && gone.size > 0 ? { shoppingCart: withoutItems(cart, gone) } : query.data;
  }, [cart, itemIds, listed, query.data]);
  return { ...query, data };
}

/** The cart item for which other products are searched. */
type Swap = {
  cartId: string;
  /** Has no id when the cart has no item yet. */
  item?: { node: { id?: string } };
  searchQuery?: string;
};

export const useSwappableProducts = ({ cartId, item, searchQuery }: Swap) =>
  useQuery(SWAPPABLE_PRODUCTS_QUERY, {
    variables: {
      cartId: Number(cartId),
      itemId: item?.node.id ? Number(item.node.id) : undefined,
      searchQuery,
    },
    fetchPolicy: 'network-only',
  });
