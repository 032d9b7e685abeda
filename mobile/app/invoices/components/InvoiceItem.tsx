import { memo } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import { TEXTS } from '../../core/theme/texts';
import { getDollars } from '../../core/utils/numbers';
import type { InvoiceNode } from '../catalog/invoicesCatalog';
import { calendarDay, dateOf } from '../invoiceDates';
import { InvoiceProductsContainer } from './InvoiceProductsContainer';

type Props = { invoice: InvoiceNode; today: string; onOpen: (invoice: InvoiceNode) => void };

/** A row in the list of receipts. A receipt without products renders nothing. */
export const InvoiceItem = memo(function InvoiceItem({ invoice, today, onOpen }: Props) {
  const { itemCount, pantryCount, total, store } = invoice;
  const open = () => onOpen(invoice);
  if (itemCount <= 0) return null;
  return (
    <View style={styles.card}>
      <TouchableOpacity accessibilityRole="button" onPress={open} style={styles.facts}>
        <View style={styles.texts}>
          <Text style={styles.date}>{calendarDay(dateOf(invoice), today)}</Text>
          <Text style={styles.count}>
            {itemCount} total / {pantryCount} in your pantry
          </Text>
          <Text style={styles.total}>{getDollars(total)}</Text>
        </View>
        {store?.imageLink ? (
          <CustomImage
            accessibilityLabel={store.name}
            contentPosition="right"
            resizeMode="contain"
            source={{ uri: store.imageLink }}
            style={styles.logo}
          />
        ) : (
          <View style={styles.logo} />
        )}
      </TouchableOpacity>
      <Image
        accessible={false}
        resizeMode="stretch"
        source={require('../../../assets/images/receipt-line.png')}
        style={styles.line}
      />
      <InvoiceProductsContainer invoice={invoice} onPress={open} />
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    backgroundColor: 'white',
    borderRadius: 12,
    boxShadow: '0 2px 10px rgba(43, 58, 85, 0.12)',
    marginBottom: 16,
    marginHorizontal: 20,
  },
  facts: { alignItems: 'center', flexDirection: 'row', padding: 16 },
  texts: { flex: 1, gap: 4 },
  date: TEXTS.section,
  count: TEXTS.detail,
  total: TEXTS.name,
  logo: { height: 40, width: 90 },
  line: { height: 10, width: '100%' },
});
