import type { ComponentType } from 'react';
import { useSend } from '../../core/graphql/useSend';
import { COOKED_RECIPE_MUTATION } from './cookedRecipesCatalog';

export const useCookedRecipe = () => useSend(COOKED_RECIPE_MUTATION);

export type WithCookedRecipe = { cookedRecipeMutation: ReturnType<typeof useCookedRecipe> };

export function withCookedRecipeMutation<Props extends WithCookedRecipe>(
  Screen: ComponentType<Props>,
) {
  return function CookedRecipe(props: Omit<Props, keyof WithCookedRecipe>) {
    return <Screen {...(props as Props)} cookedRecipeMutation={useCookedRecipe()} />;
  };
}
