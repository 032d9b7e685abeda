import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { STEPS } from '../../components/fields/useQuantity';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { readPurchaseOf, usePurchaseOf } from '../../pantry/catalog/usePurchases';
import { changePurchases, changeQuantity, USE_UP } from '../../pantry/changePurchases';
import type { PlanItemNode } from '../../plans/catalog/planFields';
import { PlanItemStatus } from '../../plans/planValues';
import { recordCooking } from '../../recipes/recordCooking';
import type { ItemChange } from './PlannedAmount';

type Props = {
  item: PlanItemNode;
  /** The household follows the plan, so the item can be eaten. */
  isFollowed: boolean;
  change: (change: ItemChange) => void;
  onRemove: () => void;
  /** Opens the recipe or product, or the editor of a note. */
  onDetails: () => void;
};

/**
 * Returns the actions of "I Cooked This" and "I Ate This". One piece of a product is eaten at a
 * time. If it was in the pantry, the pantry and the plan both have one less.
 */
function useConsume({ item, change }: Pick<Props, 'item' | 'change'>) {
  const { recipe, product, status } = item;
  const known = usePurchaseOf(product?.id);
  const consume = () => change({ status: PlanItemStatus.CONSUMED });
  const onCooked = () => {
    if (!recipe) return;
    consume();
    recordCooking(recipe, item.id);
  };
  const onEaten = useOneAtATime(async () => {
    const isInPantry = !!product && status === PlanItemStatus.IN_PANTRY;
    // Right after the sheet has opened, the pantry may not have answered yet.
    const purchase = isInPantry ? (known ?? (await readPurchaseOf(product.id))) : undefined;
    const purchaseId = purchase?.id;
    const inPantry = purchaseId ? (purchase.availableQuantity ?? 1) : 0;
    const planned = item.quantity ?? 1;
    if (purchaseId) {
      if (inPantry > 1) changeQuantity(purchaseId, STEPS.tenths.down(inPantry), inPantry);
      else changePurchases([purchaseId], USE_UP);
    }
    if (planned > 1) change({ quantity: planned - 1 });
    else if (inPantry <= 1) consume();
  });
  return { onCooked, onEaten };
}

/** The lowest row of the sheet that edits a planned item. */
export function PlanItemButtons({ item, isFollowed, change, onRemove, onDetails }: Props) {
  const { recipe, product, status } = item;
  const { onCooked, onEaten } = useConsume({ item, change });
  const isNote = !recipe && !product;
  return (
    <View style={styles.buttons}>
      <TouchableOpacity
        accessibilityLabel="Remove"
        accessibilityRole="button"
        onPress={onRemove}
        style={styles.remove}
      >
        <FontAwesome color={TEXT_SOFT} name="trash-o" size={24} />
        {(!isFollowed || isNote) && <Text style={TEXTS.label}>Remove</Text>}
      </TouchableOpacity>
      {isFollowed && !!recipe && (
        <ThemeButton onPress={onCooked} style={styles.main} text="I Cooked This" />
      )}
      {isFollowed && !recipe && !!product && status !== PlanItemStatus.CONSUMED && (
        <ThemeButton onPress={onEaten} style={styles.main} text="I Ate This" />
      )}
      <ThemeButtonText
        onPress={onDetails}
        style={styles.details}
        text={isNote ? 'Edit Note' : 'Details'}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  buttons: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 14,
    justifyContent: 'space-between',
    paddingBottom: 20,
    paddingHorizontal: 20,
    paddingTop: 10,
  },
  remove: { alignItems: 'center', flexDirection: 'row', gap: 8, minHeight: 44, minWidth: 36 },
  main: { flex: 1 },
  details: { paddingVertical: 12 },
});
