import type { ComponentProps } from 'react';
import { StyleSheet, Text, TouchableOpacity, useWindowDimensions, View } from 'react-native';
import { FadingPlaceholder } from '../../components/waiting/FadingPlaceholder';
import { LINE_GRAY, TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getPurchaseExpirationStatusString, getTimeAgo } from '../../core/utils/freshness';
import { MAX_MOBILE_WIDTH } from '../../platform/screen/screenLimits';
import { isInStock, type PurchaseEdge } from '../../products/purchaseRecord';
import { ProductExpirationStatus } from './ProductExpirationStatus';
import { PurchaseQuantityButtons } from './PurchaseQuantityButtons';

type Props = Omit<ComponentProps<typeof PurchaseQuantityButtons>, 'purchase'> & {
  purchase?: PurchaseEdge | null;
  loading?: boolean;
  /** Shows a placeholder while the data are loading. */
  usePlaceholder?: boolean;
  /** Shows a toast with which a removal can be undone. */
  undoRemove?: boolean;
  border?: boolean;
  /** Shows the word "QUANTITY" below the number. */
  quantityText?: boolean;
  /** Called when the freshness or the age is pressed. */
  onEditExpDate?: () => void;
};

function Placeholder() {
  const fifth = Math.min(useWindowDimensions().width, MAX_MOBILE_WIDTH) / 5;
  const blocks = [
    { borderRadius: 4, height: 25, width: 30 },
    { borderRadius: 11, height: 22, width: fifth + 10 },
    { borderRadius: 4, height: 30, width: 30 },
  ];
  return (
    <View style={styles.card}>
      {blocks.map(block => (
        <View key={block.height} style={styles.column}>
          <FadingPlaceholder style={block} />
          <FadingPlaceholder style={[styles.line, { width: fifth }]} />
        </View>
      ))}
    </View>
  );
}

/** A purchase in the pantry, with its freshness, age and quantity. */
export function MutatePurchaseContainer({
  purchase,
  loading,
  usePlaceholder,
  undoRemove,
  border,
  quantityText,
  onEditExpDate,
  ...buttons
}: Props) {
  if (loading) return usePlaceholder ? <Placeholder /> : null;
  if (!purchase || !isInStock(purchase.node)) return null;

  const { id, expirationWarning, purchaseDate, recordedAt } = purchase.node;
  const age = getTimeAgo(purchaseDate ?? recordedAt ?? '');

  return (
    <View style={[styles.card, border && styles.border]}>
      {!!expirationWarning && (
        <TouchableOpacity accessibilityRole="button" onPress={onEditExpDate} style={styles.column}>
          <View style={styles.value}>
            <ProductExpirationStatus
              expirationStatusString={getPurchaseExpirationStatusString(purchase)}
            />
          </View>
          <Text style={styles.caption}>STATUS</Text>
        </TouchableOpacity>
      )}
      {!Number.isNaN(age.value) && (
        <TouchableOpacity accessibilityRole="button" onPress={onEditExpDate} style={styles.column}>
          <Text style={styles.figure}>{age.value}</Text>
          <Text style={styles.caption}>{age.text}</Text>
        </TouchableOpacity>
      )}
      <View style={styles.column}>
        <PurchaseQuantityButtons
          key={id}
          purchase={purchase}
          undoText={undoRemove ? 'The product was removed from your pantry' : undefined}
          {...buttons}
        />
        {quantityText && <Text style={styles.caption}>QUANTITY</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-around',
    paddingHorizontal: 10,
    paddingVertical: 15,
  },
  border: { borderBottomColor: LINE_GRAY, borderBottomWidth: 5 },
  column: { alignItems: 'center', gap: 6 },
  value: { minHeight: 38, justifyContent: 'center' },
  line: { borderRadius: 4, height: 25 },
  figure: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 28, lineHeight: 38 },
  caption: TEXTS.group,
});
