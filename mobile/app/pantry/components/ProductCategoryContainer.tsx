import { memo } from 'react';
import { Image, ScrollView, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { CustomImage } from '../../components/pictures/CustomImage';
import { Explanation } from '../../components/sheets/Explanation';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { getImage } from '../../core/utils/images';
import { PRODUCT_CATEGORY_TILES } from '../productCategoryTiles';

type Props = { onOpenCategory: (category: string) => void; onOpenScanner: () => void };

type ItemProps = Pick<Props, 'onOpenCategory'> & (typeof PRODUCT_CATEGORY_TILES)[number];

const CategoryItem = ({ label, category, imagePath, onOpenCategory }: ItemProps) => (
  <TouchableOpacity
    accessibilityRole="button"
    onPress={() => onOpenCategory(category)}
    style={styles.tile}
  >
    <CustomImage
      priority="high"
      resizeMode="cover"
      source={{ uri: getImage(imagePath) }}
      style={styles.picture}
    />
    <Text style={styles.label}>{label}</Text>
  </TouchableOpacity>
);

/**
 * The tiles with which users find products without typing. They never change, so they render only
 * once.
 */
export const ProductCategoryContainer = memo(
  function ProductCategoryContainer({ onOpenCategory, onOpenScanner }: Props) {
    return (
      <ScrollView contentContainerStyle={styles.content} style={styles.screen}>
        <Explanation style={styles.explanation}>
          Use the search bar above or select a category below to find products to add to your pantry
        </Explanation>
        <View style={styles.grid}>
          {PRODUCT_CATEGORY_TILES.map(tile => (
            <CategoryItem key={tile.category} {...tile} onOpenCategory={onOpenCategory} />
          ))}
        </View>
        <View style={styles.scanner}>
          <Image source={require('../../../assets/icons/barcode.png')} style={styles.barcode} />
          <Text style={styles.scannerText}>
            {'Quickly add items to your pantry\nwith the barcode scanner'}
          </Text>
          <ThemeButton onPress={onOpenScanner} text="Open Barcode Scanner" />
        </View>
      </ScrollView>
    );
  },
  () => true,
);

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { ...COLUMN, paddingBottom: 40 },
  explanation: { alignSelf: 'center', paddingBottom: 15, paddingHorizontal: 20 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 10 },
  tile: { alignItems: 'center', padding: 10, width: '50%' },
  picture: { borderRadius: 10, height: 110, width: '100%' },
  label: { ...TEXTS.name, marginTop: 8, textAlign: 'center' },
  scanner: { alignItems: 'center', gap: 10, paddingTop: 25 },
  barcode: { height: 40, width: 40 },
  scannerText: { ...TEXTS.name, lineHeight: 21, textAlign: 'center' },
});
