import { Text, TouchableOpacity } from 'react-native';
import { send } from '../../core/data/send';
import { TEXTS } from '../../core/theme/texts';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import { IDENTIFY_PURCHASE_MUTATION, type InvoicePurchaseEdge } from '../catalog/invoicesCatalog';

/**
 * Suggests a food for a line that wasn't recognised with certainty. A press adds it to the pantry
 * as that food.
 */
export function SuggestedFood({ node: { id, suggestedIngredient } }: InvoicePurchaseEdge) {
  if (!suggestedIngredient) return null;
  const identify = () =>
    send(IDENTIFY_PURCHASE_MUTATION, { purchaseId: id, ingredientId: suggestedIngredient.id });
  return (
    <TouchableOpacity accessibilityRole="button" hitSlop={8} onPress={identify}>
      <Text style={TEXTS.link}>Add as {capitalizeEveryWordInString(suggestedIngredient.name)}</Text>
    </TouchableOpacity>
  );
}
