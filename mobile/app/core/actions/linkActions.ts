import {
  CLICKED_DYNAMIC_LINK,
  HANDLE_IMPORT_RECIPE_LINK,
  HANDLE_PRODUCT_LINK,
  HANDLE_RECIPE_LINK,
  HANDLE_TEMPLATE_PLAN_LINK,
  RECEIVED_RESET_PASSWORD,
} from './actionTypes';

type RecipeLink = {
  recipeId: string;
  title?: string;
  publisher?: string;
  /** The link launched the application. */
  initial?: boolean;
  /** The recipe has been cooked, says the link. */
  cooked?: boolean;
};

export const openRecipeLink = ({ recipeId, title, publisher, initial, cooked }: RecipeLink) =>
  ({
    type: HANDLE_RECIPE_LINK,
    payload: { recipeId, title, publisher, initial, cooked },
  }) as const;

type ProductLink = { productId: string; title?: string; initial?: boolean };

export const openProductLink = ({ productId, title, initial }: ProductLink) =>
  ({ type: HANDLE_PRODUCT_LINK, payload: { productId, title, initial } }) as const;

export const openPlanTemplateLink = ({ planId }: { planId: string }) =>
  ({ type: HANDLE_TEMPLATE_PLAN_LINK, payload: { planId } }) as const;

export const openImportRecipeLink = ({ url }: { url: string }) =>
  ({ type: HANDLE_IMPORT_RECIPE_LINK, payload: { url } }) as const;

export const clickedDynamicLink = ({ rawUrl }: { rawUrl: string }) =>
  ({ type: CLICKED_DYNAMIC_LINK, payload: { rawUrl } }) as const;

type ResetPasswordLink = { token?: string; uid?: string; initialLink?: boolean };

export const receivedResetPassword = (payload: ResetPasswordLink) =>
  ({ type: RECEIVED_RESET_PASSWORD, payload }) as const;
