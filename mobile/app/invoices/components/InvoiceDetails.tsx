import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import { LINED_ROW } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { getDollars } from '../../core/utils/numbers';
import type { InvoiceDetailsNode } from '../catalog/invoicesCatalog';
import { dateOf } from '../invoiceDates';

function dateLabels({ purchaseDate, importSource }: InvoiceDetailsNode) {
  if (purchaseDate) return ['Date', 'Time of purchase'];
  return importSource === 'RECEIPT_SCAN'
    ? ['Receipt Scan Date', 'Time of scan']
    : ['Import Date', 'Time of import'];
}

const Fact = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.fact}>
    <Text style={styles.label}>{label}</Text>
    <Text style={styles.value}>{value}</Text>
  </View>
);

const written = (amount: number) => getDollars(amount) || '$0.00';

/** Shows what a receipt contains besides its products. */
export function InvoiceDetails({ invoice }: { invoice: InvoiceDetailsNode }) {
  const { store, storeLocation, total, tax } = invoice;
  const [dateLabel, timeLabel] = dateLabels(invoice);
  const date = dateOf(invoice);
  const isDayOnly = invoice.purchaseDate?.includes('T') === false;
  return (
    <ScrollView contentContainerStyle={styles.content}>
      {storeLocation && (
        <View style={styles.store}>
          {store && (
            <CustomImage
              resizeMode="contain"
              source={{ uri: store.imageLink }}
              style={styles.logo}
            />
          )}
          <View style={styles.address}>
            <Text style={styles.value}>{storeLocation.address}</Text>
            <Text style={styles.label}>
              {storeLocation.city}, {storeLocation.state}, {storeLocation.zipCode}
            </Text>
          </View>
        </View>
      )}
      <Fact label={dateLabel} value={date.format('MMMM DD, YYYY')} />
      {!isDayOnly && <Fact label={timeLabel} value={date.format('hh:mm A')} />}
      <Fact label="Sub Total" value={written((total ?? 0) - (tax ?? 0))} />
      <Fact label="Sales Tax" value={written(tax ?? 0)} />
      <View style={styles.fact}>
        <Text style={styles.total}>TOTAL</Text>
        <Text style={styles.total}>{written(total ?? 0)}</Text>
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { padding: 20 },
  store: { ...LINED_ROW, gap: 20, justifyContent: 'space-between', paddingBottom: 15 },
  logo: { height: 40, width: 100 },
  address: { alignItems: 'flex-end', flexShrink: 1, gap: 4 },
  fact: { flexDirection: 'row', justifyContent: 'space-between', paddingTop: 18 },
  label: TEXTS.note,
  value: TEXTS.name,
  total: { ...TEXTS.page, marginTop: 8 },
});
