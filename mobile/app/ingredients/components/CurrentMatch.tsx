import { StyleSheet, Text, View } from 'react-native';
import { describeMatch } from '../../accounts/substitutionLevels';
import { TEXTS } from '../../core/theme/texts';
import { useFollowedPurchase } from '../../pantry/catalog/useCurrentPurchase';
import { REMOVED } from '../../pantry/components/PurchaseQuantityButtons';
import { PurchaseRow } from '../../pantry/components/PurchaseRowWithQuantity';
import type { MatchedPurchase } from '../recipeLine';

type Props = {
  purchase: MatchedPurchase;
  substitutionLevel?: number | null;
  /** Hides the buttons that change the quantity. */
  isReadOnly: boolean;
};

/** The purchase that the household uses for an ingredient at present. */
export const CurrentMatch = ({ purchase, substitutionLevel, isReadOnly }: Props) => {
  const match = substitutionLevel ? describeMatch(substitutionLevel) : undefined;
  // A housemate may be using it up.
  const { purchase: followed } = useFollowedPurchase(purchase);
  return (
    <PurchaseRow
      addToShoppingList
      CustomText={
        <View style={styles.words}>
          <Text style={styles.title}>Pantry Match</Text>
          <Text numberOfLines={2} style={styles.productName}>
            {purchase.product?.productName}
          </Text>
          {!!match && <Text style={[styles.level, { color: match.color }]}>{match.label}</Text>}
        </View>
      }
      hideQuantityButtons={isReadOnly}
      imageWidth={80}
      key={purchase.id}
      largeImageFile={purchase.product?.largeImageFile}
      noBorder
      productName={purchase.product?.productName}
      purchase={{ node: followed }}
      undoText={REMOVED}
    />
  );
};

const styles = StyleSheet.create({
  words: { flex: 1, marginLeft: 15 },
  title: TEXTS.label,
  productName: { ...TEXTS.aside, marginTop: 4 },
  level: { fontFamily: 'Lato-Bold', fontSize: 12, marginTop: 4 },
});
