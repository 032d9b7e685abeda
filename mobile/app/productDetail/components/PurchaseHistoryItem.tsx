import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { ReactNode } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import { LINE_GRAY, TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import dayjs from '../../core/utils/dayjs';
import { getDollars } from '../../core/utils/numbers';
import type { ProductPurchaseEdge } from '../../products/catalog/productPurchasesCatalog';

type Invoice = ProductPurchaseEdge['node']['invoice'];

type Props = { purchase: ProductPurchaseEdge; navToInvoiceDetail: (invoice: Invoice) => void };

const BY_HAND = {
  icon: <FontAwesome color={TEXT_DARK} name="hand-pointer-o" size={24} />,
  name: 'Manual',
};

/** The icon and name for purchases that don't come from a store. */
const SOURCES: Record<string, { icon: ReactNode; name: string } | undefined> = {
  'Barcode Scan': {
    icon: (
      <Image
        source={require('../../../assets/icons/barcode.png')}
        style={{ height: 28, width: 28 }}
      />
    ),
    name: 'Barcode Scan',
  },
  Manual: BY_HAND,
  'Manual Onboarding': BY_HAND,
  'Shopping List': {
    icon: (
      <Image
        source={require('../../../assets/icons/shop.png')}
        style={{ height: 30, tintColor: TEXT_DARK, width: 30 }}
      />
    ),
    name: 'Shopping List',
  },
};

/** A purchase in the history, with its source, price and date. */
export function PurchaseHistoryItem({ purchase: { node }, navToInvoiceDetail }: Props) {
  const { storeName, store, price, purchaseDate, recordedAt, invoice } = node;
  const source = SOURCES[storeName ?? ''];
  const dollars = getDollars(price);
  return (
    <TouchableOpacity
      accessibilityRole="button"
      activeOpacity={1}
      onPress={() => navToInvoiceDetail(invoice)}
      style={styles.card}
    >
      {source ? source.icon : !!dollars && <Text style={styles.price}>{dollars}</Text>}
      {source ? (
        <Text style={styles.source}>{source.name}</Text>
      ) : (
        !!store?.name && (
          <CustomImage
            accessibilityLabel={store.name}
            resizeMode="contain"
            source={{ uri: store.imageLink }}
            style={styles.logo}
          />
        )
      )}
      <Text style={styles.date}>{dayjs(purchaseDate ?? recordedAt).format('MMM. Do, YYYY')}</Text>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderColor: LINE_GRAY,
    borderRadius: 8,
    borderWidth: 1,
    boxShadow: '0 2px 6px rgba(16, 24, 40, 0.08)',
    gap: 8,
    minHeight: 110,
    justifyContent: 'center',
    marginBottom: 20,
    minWidth: 120,
  },
  price: TEXTS.title,
  source: { color: '#0C1E3A', fontFamily: 'Lato-Bold', fontSize: 12 },
  logo: { height: 20, width: 56 },
  date: TEXTS.detail,
});
