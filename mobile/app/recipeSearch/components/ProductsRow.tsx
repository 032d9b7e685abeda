import type { ReactElement } from 'react';
import { FlatList, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { CustomImage } from '../../components/common/CustomImage';
import { FadingPlaceholder } from '../../components/common/FadingPlaceholder';
import { LINE_GRAY, TEXT_DARK } from '../../core/theme/colors';
import { getProductImage } from '../../core/utils/images';

type RowProduct = { id: string; productName: string; largeImageFile?: string | null };

type Props<Product extends RowProduct> = {
  title: string;
  products: readonly Product[];
  loading?: boolean;
  error?: unknown;
  onOpen: (product: Product, index: number) => void;
  handleFetchMore?: () => void;
  renderFooter?: () => ReactElement | null;
};

const RowPlaceholder = () => (
  <View style={[styles.tiles, styles.placeholders]}>
    {['first', 'second', 'third'].map(tile => (
      <View key={tile} style={styles.placeholder}>
        <FadingPlaceholder style={styles.placeholderPicture} />
        <FadingPlaceholder style={[styles.placeholderLine, { width: '80%' }]} />
        <FadingPlaceholder style={[styles.placeholderLine, { width: '50%' }]} />
      </View>
    ))}
  </View>
);

/** A row of products under a title. */
export default function ProductsRow<Product extends RowProduct>({
  title,
  products,
  loading,
  error,
  onOpen,
  handleFetchMore,
  renderFooter,
}: Props<Product>) {
  if (error) return null;
  return (
    <View style={styles.row}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {loading ? (
        <RowPlaceholder />
      ) : (
        <FlatList
          contentContainerStyle={styles.tiles}
          data={products}
          horizontal
          keyExtractor={({ id }) => id}
          ListFooterComponent={renderFooter}
          onEndReached={handleFetchMore}
          onEndReachedThreshold={0.5}
          renderItem={({ item, index }) => (
            <TouchableOpacity
              accessibilityRole="button"
              activeOpacity={0.9}
              onPress={() => onOpen(item, index)}
              style={styles.tile}
            >
              <View style={styles.box}>
                <CustomImage
                  resizeMode="contain"
                  source={{ uri: getProductImage(item) }}
                  style={styles.picture}
                />
              </View>
              <Text ellipsizeMode="tail" numberOfLines={2} style={styles.name}>
                {item.productName}
              </Text>
            </TouchableOpacity>
          )}
          showsHorizontalScrollIndicator={false}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: 12 },
  title: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 20, paddingHorizontal: 20 },
  tiles: { gap: 12, paddingHorizontal: 20 },
  tile: { gap: 8, width: 140 },
  box: {
    alignItems: 'center',
    borderColor: LINE_GRAY,
    borderRadius: 10,
    borderWidth: 1,
    height: 140,
    justifyContent: 'center',
    width: 140,
  },
  picture: { height: 110, width: 110 },
  name: { color: TEXT_DARK, fontFamily: 'Lato-Medium', fontSize: 14, lineHeight: 18 },
  placeholders: { flexDirection: 'row', overflow: 'hidden' },
  placeholder: { gap: 8, width: 140 },
  placeholderPicture: { borderRadius: 10, height: 155, width: 140 },
  placeholderLine: { borderRadius: 4, height: 14 },
});
