import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { EnterTextModal } from '../../components/sheets/EnterTextModal';
import { useCloseWhenGone } from '../../components/sheets/useCloseWhenGone';
import { track } from '../../core/analytics/track';
import { useIdsOf } from '../../core/data/unsent';
import { useSheet } from '../../core/sheets';
import type { PlanItemEdge, PlanNode } from '../../plans/catalog/planFields';
import { useGivenPlan } from '../../plans/catalog/usePlans';
import { PlanCategoryItemNutritionPie } from '../../plans/components/PlanCategoryItemNutritionPie';
import { RecipeOrProductMeta } from '../../plans/components/RecipeOrProductMeta';
import { SelectScheduleDates } from '../../plans/components/SelectScheduleDates';
import { removeItemFromPlan, updatePlanItem } from '../../plans/planActions';
import { getPlanState } from '../../plans/planState';
import { chosenDays } from '../chosenDays';
import { openPlannedFood } from '../openPlannedFood';
import { PlanCategoryRow } from './PlanCategoryRow';
import { PlanItemButtons } from './PlanItemButtons';
import { PlanNoteItem } from './PlanNoteItem';
import { type ItemChange, PlannedAmount } from './PlannedAmount';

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

/** Returns the editor for an item's note. */
const noteEditor = (note: string, onSave: (note: string) => void) => (
  <EnterTextModal
    limit={LONGEST_NOTE}
    onSave={text => {
      onSave(text);
      return true;
    }}
    placeholder="Your note..."
    required
    text={note}
    title="Note"
  />
);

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
  const [openedOver] = useState(shown ?? viewingPlan);
  const { data } = useGivenPlan(openedOver);
  const plan = data ?? shown;
  const ids = useIdsOf(given.node.id);
  const known = plan?.planitemSet.edges.find(({ node }) => ids.includes(node.id));
  useCloseWhenGone(!!data && !known, 'This item was removed from your plan');
  const item = (known ?? given).node;
  const { recipe, product } = item;
  const isNote = !recipe && !product;
  const planItemId = item.id;

  const change = (news: ItemChange) =>
    dispatch(updatePlanItem({ ...news, planItemId, planId: plan?.id }));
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
  const editNote = () => openSheet(noteEditor(item.note ?? '', note => change({ note })));

  return (
    <BottomPanel onPressOutside={closeSheet} scrolls>
      <View style={styles.top}>
        {isNote ? (
          <PlanNoteItem item={{ node: item }} onPress={editNote} />
        ) : (
          <RecipeOrProductMeta item={{ node: item }} onOpenItem={open}>
            <PlanCategoryItemNutritionPie item={{ node: item }} />
          </RecipeOrProductMeta>
        )}
      </View>
      <PlannedAmount
        change={change}
        isTemplate={plan?.isTemplatePlan}
        item={item}
        onRemove={remove}
      />
      <PlanCategoryRow
        name={item.planCategory?.name}
        onChoose={({ name: category }) => {
          change({ category });
          track('CHANGE_PLAN_ITEM_CATEGORY', { name: category.toUpperCase() });
        }}
      />
      <SelectScheduleDates
        noDates={noDates || plan?.isTemplatePlan}
        onSelectScheduleDay={days =>
          change({ scheduledDays: chosenDays(days), shownDays: item.scheduledDays })
        }
        plan={plan}
        selectedScheduledDays={Object.fromEntries(item.scheduledDays.map(day => [day, true]))}
      />
      <PlanItemButtons
        change={change}
        isFollowed={plan?.currentState === 'FOLLOWING'}
        item={item}
        onDetails={isNote ? editNote : open}
        onRemove={remove}
      />
    </BottomPanel>
  );
}

const styles = StyleSheet.create({ top: { padding: 20 } });
