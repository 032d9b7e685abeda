import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useEnterZip } from '../../carts/components/useEnterZip';
import { ZipCodeLink } from '../../components/buttons/ZipCodeLink';
import { CustomImage } from '../../components/pictures/CustomImage';
import { FadingPlaceholder } from '../../components/waiting/FadingPlaceholder';
import { LINE_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getDollars } from '../../core/utils/numbers';
import { useProductPrices } from '../../shoppingList/catalog/useShoppingList';

/** Shows the product's prices in the stores nearby. */
export function ProductStorePrices({ productId }: { productId: string }) {
  const { data, loading, refetch } = useProductPrices(productId);
  const { zipCode, openEnterZIPCode } = useEnterZip({
    skipOpenCart: true,
    zipSavedCallback: refetch,
  });
  if (!loading && !data?.productPrices?.length) return null;
  return (
    <View style={styles.section}>
      <View style={styles.titleRow}>
        <Text style={styles.title}>Local Prices</Text>
        {!!zipCode && (
          <ZipCodeLink color={THEME_GREEN} onPress={openEnterZIPCode} zipCode={zipCode} />
        )}
      </View>
      <ScrollView
        contentContainerStyle={styles.cards}
        horizontal
        showsHorizontalScrollIndicator={false}
      >
        {data ? (
          data.productPrices?.map(({ price, store }) => (
            <View key={store.id} style={[styles.card, styles.price]}>
              <Text style={styles.amount}>{getDollars(price) || '–'}</Text>
              <CustomImage
                accessibilityLabel={store.name}
                resizeMode="contain"
                source={{ uri: store.imageLink }}
                style={styles.logo}
              />
            </View>
          ))
        ) : (
          <>
            <FadingPlaceholder style={styles.card} />
            <FadingPlaceholder style={styles.card} />
          </>
        )}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 15, minHeight: 140, paddingVertical: 15 },
  titleRow: {
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
  },
  title: TEXTS.title,
  cards: { gap: 15, paddingHorizontal: 20 },
  card: { borderRadius: 5, height: 70, width: 80 },
  price: {
    alignItems: 'center',
    borderColor: LINE_GRAY,
    borderWidth: 1,
    gap: 6,
    justifyContent: 'center',
  },
  amount: TEXTS.name,
  logo: { height: 18, width: 50 },
});
