import type { ReactElement } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { SelectableListItem } from '../../components/lists/SelectableListItem';
import { getImage } from '../../core/utils/images';
import type { SelectableProduct } from '../catalog/selectableProducts';

type Props = {
  products: SelectableProduct[];
  selected: ReadonlySet<string>;
  onToggle: (id: string) => void;
  header: ReactElement;
  footer?: ReactElement;
};

/** A list of foods with pictures, in which the user selects some. */
export const ProductsToSelect = ({ products, selected, onToggle, header, footer }: Props) => (
  <FlatList
    contentContainerStyle={styles.content}
    data={products}
    extraData={selected}
    initialNumToRender={9}
    keyExtractor={({ node }) => node.id}
    ListFooterComponent={footer}
    ListHeaderComponent={header}
    renderItem={({ item: { node } }) => (
      <SelectableListItem
        imageUrl={getImage(node.largeImageFile)}
        item={node.id}
        name={node.productName ?? undefined}
        onToggle={onToggle}
        selected={selected.has(node.id)}
      />
    )}
  />
);

const styles = StyleSheet.create({
  content: { alignSelf: 'center', maxWidth: 640, paddingBottom: 24, width: '100%' },
});
