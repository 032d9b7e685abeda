import type { ComponentProps, ComponentType } from 'react';
import { useDispatch } from 'react-redux';
import { openOptionsModal } from '../../core/actions/modalActions';
import { track } from '../../core/analytics/track';
import { TRACKING_MAP } from '../../core/analytics/trackingMap';
import { showFailure } from '../../core/toast/failures';
import {
  type WithCookedRecipe,
  withCookedRecipeMutation,
} from '../../recipes/catalog/withCookedRecipes';
import { PromptUpdatePantryRecipe } from './PromptUpdatePantryRecipe';

type CookedRecipe = ComponentProps<typeof PromptUpdatePantryRecipe>['recipe'];

export type WithCookedRecipeButton = { onICookedThis: (recipe: CookedRecipe) => Promise<void> };

/** Records that a recipe was cooked, and asks what it used up. */
export function withCookedRecipeButton<Props extends WithCookedRecipeButton>(
  Screen: ComponentType<Props>,
) {
  return withCookedRecipeMutation(function CookedRecipeButton({
    cookedRecipeMutation,
    ...props
  }: Omit<Props, keyof WithCookedRecipeButton> & WithCookedRecipe) {
    const dispatch = useDispatch();

    const onICookedThis = async (recipe: CookedRecipe) => {
      track(TRACKING_MAP.COOKED_RECIPE.KEY, {
        recipe_id: recipe.id,
        recipe_title: recipe.title,
        time_spent: undefined,
        confirmed: true,
        publisher: recipe.publisher,
      });
      dispatch(openOptionsModal({ content: <PromptUpdatePantryRecipe recipe={recipe} /> }));
      try {
        const cooked = { recipeId: recipe.id, confirmed: true, prompted: false, timeSpent: null };
        await cookedRecipeMutation(cooked);
      } catch (error) {
        showFailure(error);
      }
    };

    return <Screen {...(props as unknown as Props)} onICookedThis={onICookedThis} />;
  });
}
