import { StyleSheet } from 'react-native';
import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { type StoreSearchResult, useStoreSearch } from '../../carts/useStoreSearch';
import { CustomImage } from '../../components/pictures/CustomImage';
import { TryAgain } from '../../components/waiting/TryAgain';
import { whyUnread } from '../../core/toast/failures';
import { getImage } from '../../core/utils/images';
import { inDollars } from '../../core/utils/numbers';
import { CandidateCards } from './CandidateCards';

export type StoreProduct = StoreSearchResult['node'];

export const priceOf = ({ price, targetPrice }: StoreProduct) => price || targetPrice || 0;

type Props = {
  cart?: ShoppingCartNode;
  /** The text that is searched for as soon as the cart is known. */
  food: string;
  productId?: string;
  selectedId?: string;
  onSelect: (product?: StoreProduct) => void;
  isCompact?: boolean;
};

/** Shows other products of the cart's store for a food. */
export function StoreCandidates({ cart, food, productId, onSelect, ...look }: Props) {
  const { results, shoppingCartQuery } = useStoreSearch({ cartId: cart?.id, searchQuery: food });
  const candidates = results.data;
  if (!candidates && results.error) {
    return <TryAgain onPress={() => results.refetch()} reason={whyUnread(results.error)} />;
  }
  const isSearching = !candidates || (shoppingCartQuery.loading && !shoppingCartQuery.data);
  if (shoppingCartQuery.error && !shoppingCartQuery.data) return null;
  if (!isSearching && candidates.length === 0) return null;
  const storeName = cart?.store.name ?? '';
  const others = candidates?.filter(({ node }) => node.id !== productId) ?? [];
  const heading = others.length
    ? `${storeName} results for "${food}"`
    : `No other results found for "${food}"`;
  const cards = others.map(({ node }) => ({
    id: node.id,
    name: node.productName ?? '',
    renderPicture: (side: number) => (
      <CustomImage
        source={{ uri: getImage(node.largeImageFile) }}
        style={[styles.cardPicture, { height: side, width: side }]}
      />
    ),
    note: inDollars(priceOf(node) ?? 0),
  }));
  return (
    <CandidateCards
      {...look}
      candidates={isSearching ? undefined : cards}
      onSelect={id => onSelect(others.find(({ node }) => node.id === id)?.node)}
      title={isSearching ? `Searching ${storeName} for "${food}"` : heading}
    />
  );
}

const styles = StyleSheet.create({ cardPicture: { borderRadius: 8 } });
