import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { BottomPanel } from '../../components/common/BottomPanel';
import { EnterTextModal } from '../../components/common/EnterTextModal';
import { openPicker } from '../../components/common/openPickers';
import { SheetRow } from '../../components/common/SheetRow';
import { ThemeButton, ThemeButtonText } from '../../components/common/ThemeButton';
import { STEPS } from '../../components/common/useQuantity';
import { updatePurchase } from '../../core/actions/pantryActions';
import { track } from '../../core/analytics/track';
import { send } from '../../core/graphql/send';
import { useSheet } from '../../core/sheets';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { PlanItemEdge, PlanItemNode, PlanNode } from '../../plans/catalog/planFields';
import { UPDATE_PLAN_ITEM_MUTATION } from '../../plans/catalog/planMutations';
import { useGivenPlan, usePlanCategories } from '../../plans/catalog/usePlans';
import { PlanNoteItem } from '../../plans/components/PlanNoteItem';
import { RecipeOrProductMeta } from '../../plans/components/RecipeOrProductMeta';
import { SelectScheduleDates } from '../../plans/components/SelectScheduleDates';
import { removeItemFromPlan, updatePlanItem } from '../../plans/planActions';
import { getPlanState } from '../../plans/planState';
import { PlanItemStatus } from '../../plans/planValues';
import { refetchPlan } from '../../plans/refetchPlan';
import { recordCooking } from '../../recipes/recordCooking';
import { chosenDays } from '../chosenDays';
import { openPlannedFood } from '../openPlannedFood';
import { type ItemChange, PlannedAmount, usePurchaseOf } from './PlannedAmount';

const LONGEST_NOTE = 600;

export type EditPlanItemProps = {
  item: PlanItemEdge;
  /**
   * The plan that contains the item. By default, the one on screen, or else the one that the
   * household follows.
   */
  plan?: PlanNode;
  /** Numbers the days instead of showing dates. */
  noDates?: boolean;
  /** Called instead of opening the recipe or product. */
  onOpenItem?: () => void;
};

type Editing = { item: PlanItemNode; change: (change: ItemChange) => void };

/**
 * Returns the actions of "I Cooked This" and "I Ate This". If several pieces of a product are
 * planned, one is eaten.
 */
function useConsume({ item, change }: Editing) {
  const dispatch = useDispatch();
  const { recipe, product, status } = item;
  const purchase = usePurchaseOf(product?.id);
  const consume = () => change({ status: PlanItemStatus.CONSUMED });
  const onCooked = () => {
    if (!recipe) return;
    consume();
    recordCooking({ ...recipe, coreIngredientIdList: recipe.coreIngredientIdList });
  };
  const onEaten = () => {
    const purchaseId = status === PlanItemStatus.IN_PANTRY ? purchase?.id : undefined;
    const before = (purchaseId ? purchase?.availableQuantity : item.quantity) ?? 1;
    if (!purchaseId) return before > 1 ? change({ quantity: before - 1 }) : consume();
    const left = before > 1 ? { quantity: STEPS.tenths.down(before) } : { status: 'Consumed' };
    dispatch(updatePurchase({ productId: product?.id ?? '', purchaseId, ...left }));
    if (before <= 1) consume();
  };
  return { onCooked, onEaten };
}

type NoteProps = { item: PlanItemNode; plan?: PlanNode };

/** Edits the note of an item. The sheet keeps the text until it is saved. */
function EditNoteModal({ item, plan }: NoteProps) {
  const save = async (note: string) => {
    const answer = await send(UPDATE_PLAN_ITEM_MUTATION, { planItemId: item.id, note });
    if (answer) await refetchPlan(plan);
    return !!answer;
  };
  return (
    <EnterTextModal
      limit={LONGEST_NOTE}
      onSave={save}
      placeholder="Your note..."
      required
      text={item.note ?? ''}
      title="Note"
    />
  );
}

/**
 * The sheet that edits a planned item: its servings, days and category. It can also remove the
 * item.
 */
export function EditPlanCategoryItemModal({
  item: given,
  plan: shown,
  noDates,
  onOpenItem,
}: EditPlanItemProps) {
  const { closeSheet, openSheet } = useSheet();
  const dispatch = useDispatch();
  const { viewingPlan } = useSelector(getPlanState);
  const plan = useGivenPlan(shown ?? viewingPlan).data ?? shown;
  const categories = usePlanCategories().data?.planCategories.edges;
  const known = plan?.planitemSet.edges.find(({ node }) => node.id === given.node.id);
  const item = (known ?? given).node;
  const { recipe, product, planCategory } = item;
  const planItemId = item.id;

  const change = (news: ItemChange) =>
    dispatch(updatePlanItem({ ...news, planItemId, planId: plan?.id }));
  const { onCooked, onEaten } = useConsume({ item, change });
  const remove = () => {
    const removed = { planItemId, recipeId: recipe?.id, productId: product?.id };
    dispatch(removeItemFromPlan({ ...removed, planId: plan?.id }));
    closeSheet();
  };
  const open = () => {
    if (onOpenItem) onOpenItem();
    else openPlannedFood(item);
    closeSheet();
  };
  const editNote = () => openSheet(<EditNoteModal item={item} plan={plan} />);
  const chooseCategory = () =>
    openPicker({
      title: 'Category',
      options: (categories ?? []).map(({ node: { id, name } }) => ({
        key: id,
        label: name.toUpperCase(),
        value: name,
      })),
      onValueChange: category => {
        change({ category });
        track('CHANGE_PLAN_ITEM_CATEGORY', { name: category.toUpperCase() });
      },
    });

  const isNote = !recipe && !product;
  const isConsumed = item.status === PlanItemStatus.CONSUMED;
  const isFollowed = plan?.currentState === 'FOLLOWING';
  return (
    <BottomPanel onPressOutside={closeSheet} scrolls>
      <View style={styles.top}>
        {isNote ? (
          <PlanNoteItem item={{ node: item }} onPress={editNote} />
        ) : (
          <RecipeOrProductMeta item={{ node: item }} onOpenItem={open} pieChart />
        )}
      </View>
      <PlannedAmount
        change={change}
        isTemplate={plan?.isTemplatePlan}
        item={item}
        onRemove={remove}
      />
      <SheetRow
        label="CATEGORY"
        onPress={chooseCategory}
        value={planCategory?.name.toUpperCase() ?? 'SELECT CATEGORY'}
      />
      <SelectScheduleDates
        noDates={noDates || plan?.isTemplatePlan}
        onSelectScheduleDay={days => change({ scheduledDays: chosenDays(days) })}
        plan={plan}
        selectedScheduledDays={Object.fromEntries(item.scheduledDays.map(day => [day, true]))}
      />
      <View style={styles.buttons}>
        <TouchableOpacity
          accessibilityLabel="Remove"
          accessibilityRole="button"
          onPress={remove}
          style={styles.remove}
        >
          <FontAwesome color={TEXT_SOFT} name="trash-o" size={24} />
          {(!isFollowed || isNote) && <Text style={TEXTS.label}>Remove</Text>}
        </TouchableOpacity>
        {isFollowed && !!recipe && (
          <ThemeButton onPress={onCooked} style={styles.main} text="I Cooked This" />
        )}
        {isFollowed && !recipe && !!product && !isConsumed && (
          <ThemeButton onPress={onEaten} style={styles.main} text="I Ate This" />
        )}
        <ThemeButtonText
          onPress={isNote ? editNote : open}
          style={styles.details}
          text={isNote ? 'Edit Note' : 'Details'}
        />
      </View>
    </BottomPanel>
  );
}

const styles = StyleSheet.create({
  top: { padding: 20 },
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
