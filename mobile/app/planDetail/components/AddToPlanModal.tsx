import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { BottomPanel } from '../../components/common/BottomPanel';
import { EnterTextModal } from '../../components/common/EnterTextModal';
import Loading from '../../components/common/Loading';
import { openPicker } from '../../components/common/openPickers';
import { QuantityPill } from '../../components/common/QuantityPill';
import { SheetRow } from '../../components/common/SheetRow';
import { SheetTitle } from '../../components/common/SheetTitle';
import { ThemeButton, ThemeButtonText } from '../../components/common/ThemeButton';
import { useOneAtATime } from '../../components/common/useOneAtATime';
import type { RecipeRecord } from '../../core/actions/recipeActions';
import { send } from '../../core/graphql/send';
import { isPlanning } from '../../core/navigation/navigationState';
import { openSheetAbove, useSheet } from '../../core/sheets';
import { ToastService } from '../../core/toast/toastService';
import type { Maybe } from '../../core/utils/maybe';
import { roundToHundredths } from '../../core/utils/units';
import { ADD_COLLECTION_ITEM_TO_PLAN_MUTATION } from '../../plans/catalog/planMutations';
import type { AvailablePlan } from '../../plans/catalog/plansCatalog';
import { useAvailablePlans, usePlanCategories } from '../../plans/catalog/usePlans';
import { type SelectedDays, SelectScheduleDates } from '../../plans/components/SelectScheduleDates';
import { addNoteToPlan } from '../../plans/planActions';
import {
  addPlanOptimisticProduct,
  getPlanState,
  type PlannedProduct,
  removePlanOptimisticProduct,
} from '../../plans/planState';
import { PLAN_NOTE_LIMIT } from '../../plans/planValues';
import { refetchPlan } from '../../plans/refetchPlan';
import { useProduct } from '../../products/catalog/withProducts';
import { useRecipe } from '../../recipes/catalog/useRecipe';
import { ServingsRow } from '../../recipes/components/ServingsRow';
import { chosenDays } from '../chosenDays';
import { AddRecipeToPlanModal } from './AddRecipeToPlanModal';
import { SelectAvailablePlanModal } from './SelectAvailablePlanModal';

/** Exactly one of `recipe`, `product` and `note` is given. */
export type AddToPlanModalProps = {
  recipe?: RecipeRecord;
  product?: PlannedProduct;
  note?: string;
  collectionItemId?: string;
  /** The factor by which the recipe's amounts are multiplied at first. */
  scaleFactor?: number;
  quantity?: number;
};

type Contents = {
  /** Used in messages such as "The recipe was added". */
  kind: 'recipe' | 'product' | 'note';
  /** The category that it usually belongs to, such as dinner. */
  usualCategory?: Maybe<string>;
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

const planLabel = ({ currentState, name }: AvailablePlan) => {
  if (currentState === 'FOLLOWING') return 'CURRENT PLAN';
  return currentState === 'NEXT' ? 'NEXT PLAN' : (name ?? '');
};

const inCapitals = (text: string) => text.toUpperCase();

/** By default, chooses the plan that is on screen, or else the one that the household follows. */
function usePlanChoice() {
  const { viewingPlan } = useSelector(getPlanState);
  const [chosen, choose] = useState<AvailablePlan>();
  const { data, error } = useAvailablePlans();
  const plans = data?.availablePlans.edges.map(({ node }) => node);
  const viewed = plans?.find(({ id }) => id === viewingPlan?.id);
  const current = plans?.find(({ currentState }) => currentState === 'FOLLOWING');
  const plan = chosen ?? (isPlanning() && viewed ? viewed : current);
  return { plan, isShown: plan === (viewed ?? current), choose, error };
}

/**
 * By default, chooses the category that the user is planning, or else the usual one for this item.
 */
function useCategoryChoice(usual?: Maybe<string>) {
  const { currentCategory } = useSelector(getPlanState);
  const [chosenId, choose] = useState<string>();
  const categories = usePlanCategories().data?.planCategories.edges.map(({ node }) => node);
  const preferred = (currentCategory?.name ?? usual)?.toLowerCase();
  const category =
    categories?.find(({ id }) => id === chosenId) ??
    categories?.find(({ name }) => name.toLowerCase() === preferred) ??
    categories?.[0];
  const open = () =>
    openPicker({
      title: 'Category',
      options: (categories ?? []).map(({ id, name }) => ({
        key: id,
        label: inCapitals(name),
        value: id,
      })),
      onValueChange: choose,
    });
  return { category, open };
}

type SheetProps = Contents & Pick<AddToPlanModalProps, 'collectionItemId' | 'product'>;

function AddToPlanSheet({ kind, usualCategory, variables, row, product, ...origin }: SheetProps) {
  const { closeSheet, openSheet } = useSheet();
  const dispatch = useDispatch();
  const { plan, isShown, choose, error } = usePlanChoice();
  const { category, open: openCategories } = useCategoryChoice(usualCategory);
  const [days, setDays] = useState<SelectedDays>({});
  const [isAdding, setAdding] = useState(false);

  const choosePlan = () =>
    openSheetAbove(
      <SelectAvailablePlanModal
        onSelect={selected => {
          choose(selected);
          setDays({});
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
      scheduledDays: chosenDays(days),
    };
    const { recipeId } = variables;
    if (recipeId && plan.syncToSl && !plan.isTemplatePlan) {
      // A plan on the shopping list first asks which ingredients to buy.
      openSheet(<AddRecipeToPlanModal addition={{ ...addition, recipeId }} plan={plan} />);
      return;
    }
    setAdding(true);
    if (product && isShown) dispatch(addPlanOptimisticProduct({ product }));
    const isAdded = await send(ADD_COLLECTION_ITEM_TO_PLAN_MUTATION, {
      ...addition,
      ...(recipeId && { recipeIngredientIdsToAdd: [] }),
    });
    setAdding(false);
    if (!isAdded) {
      if (product) dispatch(removePlanOptimisticProduct({ productId: product.id }));
      return;
    }
    closeSheet();
    ToastService.showToast(`The ${kind} was added to your plan`);
    await refetchPlan(plan);
  });

  const isTemplate = plan?.isTemplatePlan;
  const name = kind[0].toUpperCase() + kind.slice(1);
  return (
    <BottomPanel onPressOutside={closeSheet} scrolls>
      <SheetTitle>Add To Plan</SheetTitle>
      <SheetRow
        label="PLAN NAME"
        onPress={choosePlan}
        value={plan ? planLabel(plan) : 'SELECT A PLAN'}
      />
      {row}
      <SheetRow
        label="CATEGORY"
        onPress={openCategories}
        value={category ? inCapitals(category.name) : 'SELECT CATEGORY'}
      />
      <SelectScheduleDates
        noDates={isTemplate}
        onSelectScheduleDay={setDays}
        plan={plan}
        selectedScheduledDays={days}
        style={styles.days}
      />
      <View style={styles.buttons}>
        {isAdding || (!plan && !error) ? (
          <Loading />
        ) : (
          <>
            <ThemeButton onPress={add} text={`Add ${name} To Plan`} wide />
            <ThemeButtonText onPress={closeSheet} style={styles.back} text="Go back" />
          </>
        )}
      </View>
    </BottomPanel>
  );
}

type RecipeProps = AddToPlanModalProps & { recipe: RecipeRecord };

function AddRecipe({ recipe: { id }, scaleFactor: asked = 1, collectionItemId }: RecipeProps) {
  const { recipe } = useRecipe(id);
  const [chosen, choose] = useState<number>();
  const ownServings = recipe?.servings || 1;
  const servings = chosen ?? Math.max(1, Math.round(ownServings * asked));
  const scaleFactor = chosen ? roundToHundredths(chosen / ownServings) : asked;
  return (
    <AddToPlanSheet
      collectionItemId={collectionItemId}
      kind="recipe"
      row={<ServingsRow onSelect={choose} scaleFactor={scaleFactor} servings={servings} />}
      usualCategory={recipe?.classifiedCourse?.defaultPlanCategory?.name}
      variables={{ recipeId: id, scaleFactor }}
    />
  );
}

type ProductProps = AddToPlanModalProps & { product: PlannedProduct };

function AddProduct({ product: given, quantity: asked = 1, collectionItemId }: ProductProps) {
  const { product } = useProduct(given.id);
  const [quantity, setQuantity] = useState(asked);
  return (
    <AddToPlanSheet
      collectionItemId={collectionItemId}
      kind="product"
      product={given}
      row={
        <SheetRow label="QUANTITY">
          <QuantityPill
            iconSize={25}
            onDecrease={quantity > 1 ? () => setQuantity(quantity - 1) : undefined}
            onIncrease={() => setQuantity(quantity + 1)}
          >
            {quantity}
          </QuantityPill>
        </SheetRow>
      }
      usualCategory={product?.category?.defaultPlanCategory?.name}
      variables={{ productId: given.id, quantity }}
    />
  );
}

function AddNote({ note }: { note: string }) {
  const { openSheet } = useSheet();
  const dispatch = useDispatch();
  const edit = () =>
    openSheet(
      <EnterTextModal
        limit={PLAN_NOTE_LIMIT}
        noClose
        onSave={text => {
          dispatch(addNoteToPlan({ note: text }));
          return true;
        }}
        placeholder="Your note..."
        required
        text={note}
        title="Note"
      />,
    );
  return (
    <AddToPlanSheet
      kind="note"
      row={<SheetRow label="NOTE" onPress={edit} value={note} />}
      variables={{ note }}
    />
  );
}

/** The sheet that adds a recipe, a product or a note to one of the user's plans. */
export function AddToPlanModal({ recipe, product, note = '', ...options }: AddToPlanModalProps) {
  if (recipe) return <AddRecipe {...options} recipe={recipe} />;
  if (product) return <AddProduct {...options} product={product} />;
  return <AddNote note={note} />;
}

const styles = StyleSheet.create({
  days: { paddingBottom: 10 },
  buttons: { justifyContent: 'center', minHeight: 120, paddingHorizontal: 20, paddingTop: 6 },
  back: { paddingVertical: 12 },
});
