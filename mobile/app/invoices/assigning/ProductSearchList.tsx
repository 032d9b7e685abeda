import FontAwesome from '@expo/vector-icons/FontAwesome';
import { FlashList } from '@shopify/flash-list';
import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { ListRowPlaceholder } from '../../components/lists/ListRowPlaceholder';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { searchContext } from '../../core/data/read';
import { GROUND_GRAY, TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { pluralize } from '../../core/utils/units';
import type { ProductCardEdge } from '../../products/catalog/productsCatalog';
import { useProducts } from '../../products/catalog/useProducts';
import { ProductChoice } from './ProductChoice';

const getKey = ({ node }: ProductCardEdge) => node.id;

type Props = {
  searchTerm: string;
  /** False if the application searches for what the receipt says. */
  isOwnSearch: boolean;
  isSwap: boolean;
  /** The product that the line has now. It isn't counted as a result. */
  currentId?: string;
  subtitle?: string;
  /** Shown above the results. */
  header: ReactNode;
  onSelect: (product: ProductCardEdge['node']) => void;
  onReset: () => void;
};

/** Lists the products that a search finds for a receipt line. */
export function ProductSearchList({ searchTerm, isOwnSearch, isSwap, currentId, ...props }: Props) {
  const products = useProducts({ searchTerm }, { context: searchContext(isOwnSearch) });
  const waiting = (
    <>
      {props.header}
      {[1, 2, 3, 4].map(row => (
        <ListRowPlaceholder key={row} pictureSize={50} />
      ))}
    </>
  );
  return (
    <WhenKnown query={products} waiting={waiting}>
      {({ edges, pageInfo }) => {
        const others = edges.filter(({ node }) => node.id !== currentId);
        const results = pluralize(others.length, 'result').replace(
          ' ',
          pageInfo.hasNextPage ? '+ ' : ' ',
        );
        return (
          <FlashList
            contentContainerStyle={styles.content}
            data={edges}
            keyboardShouldPersistTaps="handled"
            keyExtractor={getKey}
            ListEmptyComponent={
              <View style={styles.nothing}>
                <FontAwesome color={TEXT_SOFT} name="search" size={40} />
                <Text
                  style={styles.hint}
                >{`There aren’t any items matching "${searchTerm}".`}</Text>
                <TouchableOpacity accessibilityRole="button" onPress={props.onReset}>
                  <Text style={TEXTS.link}>Reset Search</Text>
                </TouchableOpacity>
              </View>
            }
            ListFooterComponent={
              pageInfo.hasNextPage ? (
                <Loading />
              ) : edges.length > 0 ? (
                <Text
                  style={styles.hint}
                >{`These are all the items matching "${searchTerm}"`}</Text>
              ) : null
            }
            ListHeaderComponent={
              <>
                {edges.length > 0 && !!props.subtitle && (
                  <Text style={styles.hint}>{props.subtitle}</Text>
                )}
                {props.header}
                {isSwap && (
                  <View style={styles.section}>
                    <Text style={TEXTS.label}>{`${results} for "${searchTerm}"`}</Text>
                    <Text style={styles.advice}>Select the best available product</Text>
                  </View>
                )}
              </>
            }
            onEndReached={products.readMore}
            onEndReachedThreshold={0.9}
            renderItem={({ item: { node } }) => (
              <ProductChoice isSwap={isSwap} onSelect={() => props.onSelect(node)} product={node} />
            )}
          />
        );
      }}
    </WhenKnown>
  );
}

const styles = StyleSheet.create({
  // Leaves room to scroll the last product out from under the button.
  content: { paddingBottom: 90 },
  nothing: { alignItems: 'center', gap: 16, padding: 30 },
  hint: { ...TEXTS.note, fontStyle: 'italic', padding: 12, textAlign: 'center' },
  section: { backgroundColor: GROUND_GRAY, paddingHorizontal: 20, paddingVertical: 10 },
  advice: { ...TEXTS.detail, fontStyle: 'italic' },
});
