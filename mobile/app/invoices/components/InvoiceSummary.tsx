import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { GREEN_TEXT, LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getDollars } from '../../core/utils/numbers';
import { pluralize } from '../../core/utils/units';
import type { InvoiceDetailsNode } from '../catalog/invoicesCatalog';
import { dateOf } from '../invoiceDates';

const IMPORTED_BY: Record<string, string> = {
  RECEIPT_SCAN: 'Imported by: Receipt Scanner',
  SHOPPING_LIST: 'Imported by: Shopping List',
};

const IMPORT_SETTINGS: Record<string, string> = {
  FOOD: 'Only Food',
  ALL: 'All purchases',
  MANUAL: 'Manual Review',
};

type Props = {
  invoice: InvoiceDetailsNode;
  onPress: () => void;
  onChangeImportSettings: () => void;
};

/** Shows an invoice's number of products, its total, its store and its date. */
export function InvoiceSummary({ invoice, onPress, onChangeImportSettings }: Props) {
  const { itemCount, total, importSource, store, purchaseDate, storeConnection } = invoice;
  return (
    // The button inside can't lie in another one. Screen readers use the tab "DETAILS" instead.
    <TouchableOpacity accessible={false} focusable={false} onPress={onPress} style={styles.block}>
      <View style={styles.line}>
        <Text style={styles.strong}>{pluralize(itemCount, 'item')}</Text>
        <Text style={styles.strong}>{getDollars(total) || '-'}</Text>
      </View>
      <View style={styles.line}>
        <Text style={styles.soft}>
          {IMPORTED_BY[importSource ?? ''] ?? store?.name.toUpperCase()}
        </Text>
        <Text style={styles.soft}>{purchaseDate && dateOf(invoice).format('MMMM DD, YYYY')}</Text>
      </View>
      {storeConnection?.larderixOwned === false && (
        <TouchableOpacity accessibilityRole="button" hitSlop={8} onPress={onChangeImportSettings}>
          <Text style={styles.soft}>
            Import Setting:{' '}
            <Text style={styles.setting}>
              {IMPORT_SETTINGS[storeConnection.downloadPreference ?? '']}
            </Text>
          </Text>
        </TouchableOpacity>
      )}
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  block: {
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    gap: 8,
    paddingHorizontal: 20,
    paddingVertical: 16,
  },
  line: { flexDirection: 'row', gap: 15, justifyContent: 'space-between' },
  strong: TEXTS.section,
  soft: TEXTS.detail,
  setting: { color: GREEN_TEXT, fontFamily: 'Lato-Bold' },
});
