import { useState } from 'react';
import { send } from '../core/data/send';
import {
  ADD_RECIPE_DIRECTION_MUTATION,
  DELETE_RECIPE_DIRECTION_MUTATION,
  EDIT_RECIPE_DIRECTION_MUTATION,
} from '../recipes/catalog/recipeAuthoringCatalog';
import type { RecipeDirectionEdge } from '../recipes/catalog/recipesCatalog';
import { useUnsentText } from './unsentTexts';
import { useEntryForm } from './useEntryForm';

export const LONGEST_STEP = 500;

function findError(text: string) {
  if (text.length > LONGEST_STEP) {
    return `THE DESCRIPTION IS TOO LONG. ${text.length}/${LONGEST_STEP} CHARACTERS`;
  }
  return text.trim() ? undefined : 'YOU MUST PROVIDE SOME DESCRIPTION';
}

type Step = RecipeDirectionEdge['node'];

/** Holds what the user enters for one step of a recipe, and saves it. */
export function useStepForm(recipeId: string, edited: Step | undefined, leave: () => void) {
  const { text, write, forget } = useUnsentText(
    edited ? `step ${edited.id}` : `new step of ${recipeId}`,
    edited?.rawDirectionString ?? '',
  );
  const [textError, setTextError] = useState<string>();
  const [shownIds] = useState(() => edited?.ingredients?.edges.map(({ node }) => node.id) ?? []);
  const [usedIds, setUsedIds] = useState(shownIds);
  const { isSaving, finish } = useEntryForm(recipeId, leave, forget);

  const save = () => {
    // Imported steps may be longer. Their ingredients can be changed all the same.
    const isChanged = text !== edited?.rawDirectionString;
    const error = isChanged ? findError(text) : undefined;
    setTextError(error);
    if (error) return;
    const variables = { recipeId, recipeIngredientIds: usedIds };
    finish(() =>
      edited
        ? send(EDIT_RECIPE_DIRECTION_MUTATION, {
            ...variables,
            recipeDirectionId: edited.id,
            shownRecipeIngredientIds: shownIds,
            ...(isChanged && { text }),
          })
        : send(ADD_RECIPE_DIRECTION_MUTATION, { ...variables, text }),
    );
  };

  const remove = () => {
    if (!edited) return;
    finish(() =>
      send(DELETE_RECIPE_DIRECTION_MUTATION, { recipeDirectionId: edited.id, recipeId }),
    );
  };

  return {
    text,
    write(typed: string) {
      write(typed);
      setTextError(undefined);
    },
    textError,
    /** The ids of the ingredients that the step uses. */
    usedIds,
    toggleIngredient: (id: string) =>
      setUsedIds(ids => (ids.includes(id) ? ids.filter(used => used !== id) : [...ids, id])),
    save,
    remove,
    cancel() {
      forget();
      leave();
    },
    isSaving,
  };
}
