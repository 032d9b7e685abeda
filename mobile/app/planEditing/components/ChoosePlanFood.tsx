import { useWhen } from '../../components/hooks/useWhen';
import { LoadingOverlay } from '../../components/sheets/LoadingModal';
import { useSheet } from '../../core/sheets';
import { showFailure } from '../../core/toast/failures';
import type { SelectIngredientsState } from '../../ingredients/components/IngredientChoice';
import { SelectIngredientsModal } from '../../ingredients/components/SelectIngredientsModal';
import { useShoppingListForPlan } from '../../shoppingList/catalog/useShoppingList';
import { getChosenFood, getTransformedPayload } from '../planShoppingList';

export type FoodChoice = {
  recipeIngredientIds: string[];
  productIds: string[];
  /** The user's selection; missing when there was nothing to select. */
  state?: SelectIngredientsState;
};

type Props = {
  plan: { id: string };
  /** Where the food is added, such as "Shopping List". */
  type: string;
  waitingText: string;
  onChoose: (choice: FoodChoice) => unknown;
};

/**
 * Lets the user choose which food of a plan to buy. If the plan needs none, it continues at once.
 */
export function ChoosePlanFood({ plan, type, waitingText, onChoose }: Props) {
  const { data, error } = useShoppingListForPlan(plan.id);
  const { closeSheet, isInFront } = useSheet();
  const { rows, products } = getTransformedPayload(data?.shoppingListForPlan);
  const isEmpty = data && rows.length + products.length === 0;

  useWhen(isEmpty, () => {
    if (!isInFront()) return;
    closeSheet();
    onChoose({ recipeIngredientIds: [], productIds: [] });
  });
  useWhen(!data && !!error, () => {
    showFailure(error);
    closeSheet();
  });

  if (!data || isEmpty) return <LoadingOverlay onPress={closeSheet} text={waitingText} />;
  return (
    <SelectIngredientsModal
      onAdd={state => onChoose({ ...getChosenFood(state, rows), state })}
      products={products}
      recipeQuery={{ data: { recipeingredientSet: { edges: rows } } }}
      segmentedCheckUncheck
      type={type}
    />
  );
}
