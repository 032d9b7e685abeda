import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { askBeforeClosing } from '../../components/sheets/askBeforeClosing';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { SheetRow } from '../../components/sheets/SheetRow';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { Loading } from '../../components/waiting/Loading';
import { isPlanning } from '../../core/navigation/navigationState';
import { openSheetAbove, useSheet, useSheetState } from '../../core/sheets';
import { ToastService } from '../../core/toast/toastService';
import type { Maybe } from '../../core/utils/maybe';
import { chosenDays } from '../../planEditing/chosenDays';
import { PlanCategoryRow } from '../../planEditing/components/PlanCategoryRow';
import { SelectAvailablePlanModal } from '../../planEditing/components/SelectAvailablePlanModal';
import type { AvailablePlan } from '../../plans/catalog/plansCatalog';
import { useAvailablePlans, usePlanCategories } from '../../plans/catalog/usePlans';
import { type SelectedDays, SelectScheduleDates } from '../../plans/components/SelectScheduleDates';
import { getPlanState } from '../../plans/planState';
import { PLAN_NAMES } from '../../plans/planValues';
import { addPlanItem } from '../planItemChanges';
import { AddRecipeToPlanModal } from './AddRecipeToPlanModal';

type Contents = {
  /** Used in messages such as "The recipe was added". */
  kind: 'recipe' | 'product' | 'note';
  /**
   * The category that it usually belongs to, such as dinner; undefined while that isn't known. If
   * the user adds it before, the back end chooses the category.
   */
  usualCategory: Maybe<string>;
  variables: {
    recipeId?: string;
    productId?: string;
    note?: string;
    quantity?: number;
    scaleFactor?: number;
  };
  /** The control for the quantity, or the text of the note. */
  row: React.ReactNode;
};

const planLabel = ({ currentState, name }: AvailablePlan) =>
  PLAN_NAMES[currentState ?? '']?.toUpperCase() ?? name ?? '';

/**
 * By default, chooses the plan that was on screen when the sheet opened, or else the one that the
 * household follows. A housemate may start or end the chosen plan before the user has added to it.
 */
function usePlanChoice() {
  const { viewingPlan } = useSelector(getPlanState);
  const openedOver = isPlanning() ? viewingPlan?.id : undefined;
  const [chosenId, choose] = useSheetState('plan', openedOver);
  const { data, error } = useAvailablePlans();
  const plans = data?.availablePlans.edges.map(({ node }) => node);
  const plan =
    plans?.find(({ id }) => id === chosenId) ??
    plans?.find(({ currentState }) => currentState === 'FOLLOWING');
  return { plan, choose, error };
}

/**
 * By default, chooses the category that the user is planning, or else the usual one for this item.
 */
function useCategoryChoice(usual: Maybe<string>) {
  const { currentCategory } = useSelector(getPlanState);
  const [chosenId, choose] = useSheetState<string | undefined>('category', undefined);
  const categories = usePlanCategories().data?.planCategories.edges.map(({ node }) => node);
  const preferred = currentCategory?.name ?? usual;
  const chosen = categories?.find(({ id }) => id === chosenId);
  const preset =
    categories?.find(({ name }) => name.toLowerCase() === preferred?.toLowerCase()) ??
    categories?.[0];
  const category = chosen ?? (preferred === undefined ? undefined : preset);
  return { category, chooseCategory: choose };
}

type Props = Contents & { collectionItemId?: string };

/**
 * Lets the user choose a plan, a category and days for something, and adds it. `row` shows what is
 * added.
 */
export function AddToPlanSheet({ kind, usualCategory, variables, row, ...origin }: Props) {
  const { closeSheet, openSheet } = useSheet();
  const { plan, choose, error } = usePlanChoice();
  const { category, chooseCategory } = useCategoryChoice(usualCategory);
  // The same day has another date in another plan, also in one that a housemate has started
  // meanwhile.
  const [chosen, setChosen] = useSheetState<{ planId?: string; days: SelectedDays }>('days', {
    days: {},
  });
  const days = chosen.planId === plan?.id ? chosen.days : {};

  const choosePlan = () =>
    openSheetAbove(
      <SelectAvailablePlanModal
        onSelect={({ id }) => {
          choose(id);
          setChosen({ days: {} });
        }}
      />,
    );

  const add = useOneAtATime(async () => {
    if (!plan) return choosePlan();
    const addition = {
      ...origin,
      ...variables,
      planId: plan.id,
      planCategoryId: category?.id,
      // The plan may have been shortened since.
      scheduledDays: chosenDays(days).filter(day => day < (plan.numberOfDays ?? 0)),
    };
    const { recipeId } = variables;
    if (recipeId && plan.syncToSl && !plan.isTemplatePlan) {
      // A plan on the shopping list first asks which ingredients to buy.
      openSheet(<AddRecipeToPlanModal addition={{ ...addition, recipeId }} />);
      return;
    }
    closeSheet();
    const ingredients = recipeId && { recipeIngredientIdsToAdd: [] };
    const answer = await addPlanItem({ ...addition, ...ingredients });
    if (answer && answer !== 'waits') {
      ToastService.showToast(`The ${kind} was added to your plan`);
    }
  });

  // A note that isn't in a plan yet is stored nowhere else.
  const leave = () => (kind === 'note' ? askBeforeClosing(closeSheet) : closeSheet());

  const isTemplate = plan?.isTemplatePlan;
  const name = kind[0].toUpperCase() + kind.slice(1);
  return (
    <BottomPanel onPressOutside={leave} scrolls>
      <SheetTitle>Add To Plan</SheetTitle>
      <SheetRow
        label="PLAN NAME"
        onPress={choosePlan}
        value={plan ? planLabel(plan) : 'SELECT A PLAN'}
      />
      {row}
      <PlanCategoryRow name={category?.name} onChoose={({ id }) => chooseCategory(id)} />
      <SelectScheduleDates
        noDates={isTemplate}
        onSelectScheduleDay={selected => setChosen({ planId: plan?.id, days: selected })}
        plan={plan}
        selectedScheduledDays={days}
        style={styles.days}
      />
      <View style={styles.buttons}>
        {!plan && !error ? (
          <Loading />
        ) : (
          <>
            <ThemeButton onPress={add} text={`Add ${name} To Plan`} wide />
            <ThemeButtonText onPress={leave} style={styles.back} text="Go back" />
          </>
        )}
      </View>
    </BottomPanel>
  );
}

const styles = StyleSheet.create({
  days: { paddingBottom: 10 },
  buttons: { justifyContent: 'center', minHeight: 120, paddingHorizontal: 20, paddingTop: 6 },
  back: { paddingVertical: 12 },
});
