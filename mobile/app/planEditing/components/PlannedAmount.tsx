import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { QuantityPill } from '../../components/fields/QuantityPill';
import { useQuantity } from '../../components/fields/useQuantity';
import { SheetRow } from '../../components/sheets/SheetRow';
import { FAINT_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import dayjs from '../../core/utils/dayjs';
import type { Maybe } from '../../core/utils/maybe';
import { formatAvailableQuantity } from '../../core/utils/units';
import { usePurchaseOf } from '../../pantry/catalog/usePurchases';
import { changePurchases, changeQuantity, USE_UP } from '../../pantry/changePurchases';
import type { PlanItemNode } from '../../plans/catalog/planFields';
import type { updatePlanItem } from '../../plans/planActions';
import { PlanItemStatus } from '../../plans/planValues';
import { useCookings } from '../../recipes/catalog/useCookings';
import { ServingsRow } from '../../recipes/components/ServingsRow';
import { setScaledRecipeServings } from '../../recipes/recipeState';
import { scaleOf } from '../openPlannedFood';

export type ItemChange = Omit<Parameters<typeof updatePlanItem>[0], 'planId' | 'planItemId'>;
type RowProps = { item: PlanItemNode; change: (change: ItemChange) => void; onRemove: () => void };

const Consumed = ({ icon, at }: { icon: 'cutlery' | 'check'; at?: Maybe<string> }) => (
  <View style={styles.consumed}>
    <FontAwesome color={FAINT_GRAY} name={icon} size={22} />
    <Text style={TEXTS.note}>{at && dayjs(at).format('MMMM DD, YYYY')}</Text>
  </View>
);

/** Shows when the household last cooked a recipe. */
function Cooked({ recipeId, updatedAt }: { recipeId: string; updatedAt?: Maybe<string> }) {
  const { cookings, error } = useCookings(recipeId, { forHousehold: true });
  const isAnswered = cookings || error;
  return (
    <Consumed
      at={isAnswered && (cookings?.edges[0]?.node.recordedAt ?? updatedAt)}
      icon="cutlery"
    />
  );
}

function RecipeServings({ item, change }: RowProps) {
  const dispatch = useDispatch();
  const { recipe, servings } = item;
  if (!recipe) return null;
  const select = (chosen: number) => {
    const scaleFactor = scaleOf({ recipe, servings: chosen });
    change({ scaleFactor, servings: chosen });
    dispatch(setScaledRecipeServings({ recipeId: recipe.id, scaleFactor }));
  };
  return (
    <ServingsRow
      onSelect={select}
      scaleFactor={scaleOf(item)}
      servings={Math.round(servings ?? 1)}
    />
  );
}

function PlannedQuantity({ item, change, onRemove }: RowProps) {
  const { quantity, increase, decrease } = useQuantity({
    id: item.id,
    quantity: item.quantity ?? 1,
    steps: 'whole',
    onChange: chosen => change({ quantity: chosen }),
  });
  return (
    <SheetRow label="QUANTITY">
      <QuantityPill
        iconSize={25}
        onDecrease={quantity > 1 ? decrease : undefined}
        onIncrease={increase}
        onRemove={onRemove}
      >
        {quantity}
      </QuantityPill>
    </SheetRow>
  );
}

/** Shows the pantry's quantity of a product that has been bought. */
function PantryQuantity({ item, change }: RowProps) {
  const { id, availableQuantity } = usePurchaseOf(item.product?.id) ?? {};
  const { quantity, increase, decrease } = useQuantity({
    id: id ?? undefined,
    quantity: availableQuantity ?? 1,
    onChange: (chosen, shown) => id && changeQuantity(id, chosen, shown),
  });
  if (!id) return <SheetRow label="STATUS" value="IN YOUR PANTRY" />;
  return (
    <SheetRow label="IN PANTRY">
      <QuantityPill
        iconSize={25}
        onDecrease={quantity > 0.1 ? decrease : undefined}
        onIncrease={increase}
        onRemove={() => {
          changePurchases([id], USE_UP);
          change({ status: PlanItemStatus.CONSUMED });
        }}
      >
        {formatAvailableQuantity(quantity)}
      </QuantityPill>
    </SheetRow>
  );
}

/** Shows how much of a planned item there is: its servings or quantity, or when it was eaten. */
export function PlannedAmount(props: RowProps & { isTemplate?: boolean }) {
  const { item, isTemplate } = props;
  if (!item.recipe && !item.product) return null;
  if (item.status === PlanItemStatus.CONSUMED) {
    if (!item.recipe) return <Consumed at={item.updatedAt} icon="check" />;
    return <Cooked recipeId={item.recipe.id} updatedAt={item.updatedAt} />;
  }
  if (item.recipe) return <RecipeServings {...props} />;
  const isInPantry = item.status === PlanItemStatus.IN_PANTRY && !isTemplate;
  return isInPantry ? <PantryQuantity {...props} /> : <PlannedQuantity {...props} />;
}

const styles = StyleSheet.create({
  consumed: { alignItems: 'center', gap: 8, paddingBottom: 18 },
});
