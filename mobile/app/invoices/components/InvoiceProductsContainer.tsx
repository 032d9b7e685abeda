import FontAwesome from '@expo/vector-icons/FontAwesome';
import { ScrollView, StyleSheet, TouchableOpacity, View } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import { getImage } from '../../core/utils/images';
import { useInvoicePurchases } from '../catalog/useInvoices';

const MOST_PICTURES = 10;

type Props = { invoice: { id: string }; onPress: () => void };

export function InvoiceProductsContainer({ invoice, onPress }: Props) {
  const { data } = useInvoicePurchases(invoice.id);
  const purchases = data?.invoicePurchases.edges ?? [];
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.strip}>
      {purchases.length > 0 && (
        <TouchableOpacity accessibilityRole="button" onPress={onPress} style={styles.content}>
          {purchases.slice(0, MOST_PICTURES).map(({ node: { id, product } }) =>
            product ? (
              <CustomImage
                accessibilityLabel={product.productName}
                key={id}
                resizeMode="contain"
                source={{ uri: getImage(product.largeImageFile) }}
                style={styles.picture}
              />
            ) : (
              <View
                accessibilityLabel="Unidentified"
                key={id}
                style={[styles.picture, styles.unknown]}
              >
                <FontAwesome color="#A7B1C8" name="question" size={18} />
              </View>
            ),
          )}
        </TouchableOpacity>
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { height: 74 },
  content: { alignItems: 'center', flexDirection: 'row', gap: 8, paddingHorizontal: 15 },
  picture: { borderRadius: 8, height: 50, width: 50 },
  unknown: { alignItems: 'center', backgroundColor: '#F0F2F7', justifyContent: 'center' },
});
