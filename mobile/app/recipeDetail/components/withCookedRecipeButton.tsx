import type { ComponentProps } from 'react';
import { track } from '../../core/analytics/track';
import { openSheet } from '../../core/sheets';
import { showFailure } from '../../core/toast/failures';
import { withHook } from '../../core/withHook';
import { PromptUpdatePantryRecipe } from '../../pantry/components/PromptUpdatePantryRecipe';
import { useCookedRecipe } from '../../recipes/catalog/useCookedRecipes';

type CookedRecipe = ComponentProps<typeof PromptUpdatePantryRecipe>['recipe'];

export function useCookedRecipeButton() {
  const { cookedRecipeMutation } = useCookedRecipe();

  const onICookedThis = async (recipe: CookedRecipe) => {
    track('COOKED_RECIPE', {
      recipe_id: recipe.id,
      recipe_title: recipe.title,
      time_spent: undefined,
      confirmed: true,
      publisher: recipe.publisher,
    });
    openSheet(<PromptUpdatePantryRecipe recipe={recipe} />);
    try {
      await cookedRecipeMutation({
        recipeId: recipe.id,
        confirmed: true,
        prompted: false,
        timeSpent: null,
      });
    } catch (error) {
      showFailure(error);
    }
  };
  return { onICookedThis };
}

export type WithCookedRecipeButton = ReturnType<typeof useCookedRecipeButton>;

/** Records that a recipe was cooked, and asks what it used up. */
export const withCookedRecipeButton = withHook(useCookedRecipeButton);
