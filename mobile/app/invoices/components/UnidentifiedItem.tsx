import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { send } from '../../core/graphql/send';
import { TEXTS } from '../../core/theme/texts';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import { IDENTIFY_PURCHASE_MUTATION, type InvoicePurchaseEdge } from '../catalog/invoicesCatalog';

/** A line that wasn't recognised for certain. What it may be is offered, and taken over by a press. */
export function UnidentifiedItem({ node }: InvoicePurchaseEdge) {
  const { id, harvestedName, suggestedIngredient } = node;
  return (
    <View style={styles.row}>
      <Text numberOfLines={2} style={styles.name}>
        {harvestedName ?? 'No name'}
      </Text>
      {suggestedIngredient && (
        <TouchableOpacity
          accessibilityRole="button"
          hitSlop={8}
          onPress={() =>
            send(IDENTIFY_PURCHASE_MUTATION, {
              purchaseId: id,
              ingredientId: suggestedIngredient.id,
            })
          }
        >
          <Text style={TEXTS.link}>
            Add as {capitalizeEveryWordInString(suggestedIngredient.name)}
          </Text>
        </TouchableOpacity>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: 4, paddingHorizontal: 20, paddingVertical: 12 },
  name: { ...TEXTS.note, lineHeight: 18 },
});
