import type { NotificationData } from '../../platform/services/notifications.types';
import type { ChecklistStep } from '../onboarding/checklistItems';
import {
  CLICKED_DYNAMIC_LINK,
  HANDLE_FIRST_STEP_LINK,
  HANDLE_IMPORT_RECIPE_LINK,
  HANDLE_NOTIFICATION_LINK,
  HANDLE_PRODUCT_LINK,
  HANDLE_RECIPE_LINK,
  HANDLE_TEMPLATE_PLAN_LINK,
  RECEIVED_RESET_PASSWORD,
} from './actionTypes';

type RecipeLink = {
  recipeId: string;
  title?: string;
  publisher?: string;
  /** The link started the application. */
  initial?: boolean;
  /** The link says that the recipe has been cooked. */
  cooked?: boolean;
};

export const openRecipeLink = (payload: RecipeLink) =>
  ({ type: HANDLE_RECIPE_LINK, payload }) as const;

type ProductLink = {
  productId: string;
  /** Opens what another household has described. Other products have none. */
  key?: string;
  title?: string;
  initial?: boolean;
};

export const openProductLink = (payload: ProductLink) =>
  ({ type: HANDLE_PRODUCT_LINK, payload }) as const;

/** The `key` opens somebody's private template. Public ones have none. */
export const openPlanTemplateLink = (payload: { planId: string; key?: string }) =>
  ({ type: HANDLE_TEMPLATE_PLAN_LINK, payload }) as const;

export const openImportRecipeLink = (payload: { url: string }) =>
  ({ type: HANDLE_IMPORT_RECIPE_LINK, payload }) as const;

type NotificationLink = { notification: NotificationData; initial?: boolean };

/** A mail's link opens the same screen as a push notification with these data. */
export const openNotificationLink = (payload: NotificationLink) =>
  ({ type: HANDLE_NOTIFICATION_LINK, payload }) as const;

type FirstStepLink = { step: ChecklistStep; initial?: boolean };

export const openFirstStepLink = (payload: FirstStepLink) =>
  ({ type: HANDLE_FIRST_STEP_LINK, payload }) as const;

export const clickedDynamicLink = (payload: { rawUrl: string }) =>
  ({ type: CLICKED_DYNAMIC_LINK, payload }) as const;

type ResetPasswordLink = { token?: string; uid?: string; initialLink?: boolean };

export const receivedResetPassword = (payload: ResetPasswordLink) =>
  ({ type: RECEIVED_RESET_PASSWORD, payload }) as const;
