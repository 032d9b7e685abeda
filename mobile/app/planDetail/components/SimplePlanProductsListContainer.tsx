import type { ReactElement, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { LongList } from '../../components/lists/LongList';
import type { KeptPlace } from '../../components/lists/useKeptPlace';
import { Explanation } from '../../components/sheets/Explanation';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import type { Pages } from '../../core/data/read';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import { useProductColumns } from '../../products/useProductColumns';
import { ProductTile, type TileProduct } from '../../recipeSearch/components/ProductTile';
import { useOpenProduct } from '../useOpenProduct';

type Tile = { node: TileProduct };

type Props = {
  pages: Pages<{ edges: readonly Tile[]; pageInfo: { hasNextPage: boolean } }>;
  renderQuantityButtons: (product: TileProduct) => ReactNode;
  renderEmptyList?: () => ReactElement;
  place?: KeptPlace;
};

const keyOf = ({ node }: Tile) => node.id;

/** A grid of products with buttons that add them; two columns on a phone. */
export function SimplePlanProductsListContainer({
  pages,
  renderQuantityButtons,
  renderEmptyList,
  place,
}: Props) {
  const openProduct = useOpenProduct();
  const columns = useProductColumns();
  const renderProduct = useLatestCallback(({ item, index }: { item: Tile; index: number }) => (
    <View style={styles.cell}>
      <ProductTile
        imageContainerStyle={styles.picture}
        index={index}
        item={item.node}
        onOpen={openProduct}
        price
        renderQuantityButtons={renderQuantityButtons}
        style={styles.tile}
      />
    </View>
  ));
  return (
    <WhenKnown query={pages}>
      {({ edges, pageInfo: { hasNextPage } }) => (
        <LongList
          contentContainerStyle={styles.list}
          data={edges}
          key={columns}
          keyExtractor={keyOf}
          ListEmptyComponent={hasNextPage ? undefined : renderEmptyList}
          ListFooterComponent={
            hasNextPage || edges.length > 0 ? (
              <View style={styles.end}>
                {hasNextPage ? (
                  <Loading />
                ) : (
                  <Explanation>That's all the products in this list</Explanation>
                )}
              </View>
            ) : undefined
          }
          numColumns={columns}
          place={place}
          readMore={pages.readMore}
          refreshControl={<RefreshControl onRefresh={pages.refetch} />}
          renderItem={renderProduct}
        />
      )}
    </WhenKnown>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 12, paddingTop: 20 },
  cell: { paddingBottom: 20, paddingHorizontal: 8 },
  tile: { width: '100%' },
  picture: { height: 150, width: '100%' },
  end: { alignItems: 'center', paddingVertical: 50 },
});
