import { useMemo } from 'react';
import type { Maybe } from '../../core/utils/maybe';
import { type SortedIngredients, toSections } from '../sortIngredients';
import { useIngredientSelection } from '../useIngredientSelection';
import { AddChosenButton } from './AddChosenButton';
import { IngredientSections, type SectionOptions } from './IngredientSections';

/** The user's selection, together with the groups that it was made from. */
export type SelectIngredientsState = SortedIngredients & {
  selectedRecipeIngredientIds: ReadonlySet<string>;
  selectedProductIds: ReadonlySet<string>;
};

export type ChoiceOptions = SectionOptions & {
  /** The ingredients that are selected at first, instead of those in the cart. */
  selectedRecipeIngredientIds?: readonly string[];
  /** Disables the button while nothing is selected. */
  disableOnZero?: boolean;
  /** Called with the selection. The caller closes or replaces the sheet. */
  onAdd?: (state: SelectIngredientsState) => unknown;
};

type Props = ChoiceOptions & {
  sorted: SortedIngredients;
  recipeId?: string;
  /** Where the ingredients are added, such as "Shopping List". */
  type: string;
  storeLogo?: Maybe<string>;
  onClose: () => void;
};

/** Lets the user select ingredients, and adds them with the button below. */
export function IngredientChoice({
  sorted,
  type,
  selectedRecipeIngredientIds: selectedAtFirst,
  disableOnZero,
  onAdd,
  ...list
}: Props) {
  const sections = useMemo(() => toSections(sorted), [sorted]);
  const selection = useIngredientSelection(sections, sorted, selectedAtFirst);
  const { selectedRecipeIngredientIds, selectedProductIds } = selection;
  return (
    <>
      <IngredientSections {...list} sections={sections} selection={selection} sorted={sorted} />
      <AddChosenButton
        cartCount={sorted.cartIngredients.length}
        count={selectedRecipeIngredientIds.size + selectedProductIds.size}
        disableOnZero={disableOnZero}
        onAdd={() => onAdd?.({ ...sorted, selectedRecipeIngredientIds, selectedProductIds })}
        type={type}
      />
    </>
  );
}
