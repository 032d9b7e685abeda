import { NONE } from 'backend/schema/words';
import { useState } from 'react';
import { openPicker } from '../components/pickers/openPickers';
import { send } from '../core/data/send';
import { readAmount } from '../core/utils/units';
import { nameOfLine } from '../ingredients/recipeLine';
import {
  ADD_RECIPE_INGREDIENT_MUTATION,
  DELETE_RECIPE_INGREDIENT_MUTATION,
  EDIT_RECIPE_INGREDIENT_MUTATION,
} from '../recipes/catalog/recipeAuthoringCatalog';
import type { RecipeIngredientEdge } from '../recipes/catalog/recipesCatalog';
import { readUnits, useUnits } from '../shoppingList/catalog/useShoppingList';
import { useEntryForm } from './useEntryForm';

const LONGEST_NAME = 50;

type Ingredient = RecipeIngredientEdge['node'];

type Entered = {
  /** The id of the suggestion that the user has chosen; missing for free text. */
  ingredientId?: string;
  ingredient: string;
  preparationNotes: string;
  quantity: string;
  /** Undefined until the user chooses a unit. */
  unit?: string;
};

const enteredBefore = (node?: Ingredient): Entered => ({
  ingredientId: node?.coreIngredient?.id,
  ingredient: node ? nameOfLine(node) : '',
  preparationNotes: node?.preparationNotes ?? '',
  quantity: String(node?.imperialUnitQuantity ?? 0),
});

function findError(name: string) {
  if (name.length > LONGEST_NAME) {
    return `INGREDIENT IS TOO LONG. ${name.length}/${LONGEST_NAME} CHARACTERS`;
  }
  return name.trim() ? undefined : 'INGREDIENT CANNOT BE EMPTY';
}

/** Holds what the user enters for one ingredient of a recipe, and saves it. */
export function useIngredientForm(
  recipeId: string,
  edited: Ingredient | undefined,
  leave: () => void,
) {
  const [entered, setEntered] = useState(() => enteredBefore(edited));
  const [nameError, setNameError] = useState<string>();
  const { isSaving, finish } = useEntryForm(recipeId, leave);
  const units = useUnits().data?.units.edges;
  const savedUnit = units?.find(({ node }) =>
    [node.name, node.pluralName].includes(edited?.unitName ?? ''),
  );
  // Until the units are known, the line's own word keeps its unit.
  const unit = entered.unit ?? (units ? savedUnit?.node.name : edited?.unitName) ?? '';

  const change = (part: Partial<Entered>) => {
    setEntered(known => ({ ...known, ...part }));
    setNameError(undefined);
  };

  const save = () => {
    const error = findError(entered.ingredient);
    setNameError(error);
    if (error) return;
    const variables = {
      recipeId,
      ingredientId: entered.ingredientId,
      ingredientName: entered.ingredient,
      preparationNotes: entered.preparationNotes,
      quantity: readAmount(entered.quantity),
      unit,
    };
    finish(() =>
      edited
        ? send(EDIT_RECIPE_INGREDIENT_MUTATION, { ...variables, recipeIngredientId: edited.id })
        : send(ADD_RECIPE_INGREDIENT_MUTATION, variables),
    );
  };

  const remove = () => {
    if (!edited) return;
    const variables = { recipeIngredientId: edited.id, recipeId };
    finish(() => send(DELETE_RECIPE_INGREDIENT_MUTATION, variables));
  };

  const pickUnit = () =>
    openPicker({
      title: 'CATEGORY',
      resolveOptions: async () => [
        { key: NONE, label: '-', value: NONE },
        ...(await readUnits()).map(({ node: { id, name } }) => ({
          key: id,
          label: name,
          value: name,
        })),
      ],
      onValueChange: chosen => change({ unit: chosen }),
    });

  return {
    entered,
    change,
    rename: (ingredient: string) => change({ ingredient, ingredientId: undefined }),
    nameError,
    /** The name of the unit; empty without one. */
    unit: unit === NONE ? '' : unit,
    pickUnit,
    save,
    remove,
    isSaving,
  };
}
