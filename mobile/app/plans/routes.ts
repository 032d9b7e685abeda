import type { PlanFacts, PlanKind } from './catalog/planFields';

type PlanCategory = { planCategoryId: string; planCategoryName: string };

export type ProductsTab = 'ALL' | 'PAST PURCHASES' | 'SAVED';

/**
 * The fields that the opening screen already knows. They are shown until the whole plan has loaded.
 */
export type HeldPlan = { id: string } & Partial<PlanFacts>;

/** The tabs: everybody's templates, the user's own, and those that they have saved. */
export const TABS = { ALL: 'ALL', MY_PLANS: 'MY PLANS', SAVED: 'SAVED' } as const;
export type TemplatesTab = (typeof TABS)[keyof typeof TABS];

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    PlanContainer: undefined;
    PlanCategoryCollectionListContainer: PlanCategory;
    PlanCategorySearchContainer: Partial<PlanCategory> | undefined;
    PlanProductsSearchContainer:
      | {
          addingTo?: string;
          /** The store whose products are searched, instead of the preferred one. */
          store?: { cartId: string; storeId: string };
          initialTab?: ProductsTab;
        }
      | undefined;
    SearchCollectionPlanProductsListContainer: {
      storeSearchCollectionId: string;
      cartId: string;
      title: string;
      addingTo?: string;
    };
    TemplatePlanListContainer: { initialTab?: TemplatesTab } | undefined;
    TemplatePlanDetailContainer: {
      planId?: string;
      plan?: HeldPlan;
      /** The plan is a past plan of the household, not a template. */
      pastPlan?: boolean;
      /** Called after the items were copied into a plan, instead of opening that plan. */
      onSelectPlan?: () => void;
    };
    EditPlanMetaContainer:
      | {
          /** By default, the plan that the household follows. */
          plan?: PlanKind;
          /** Opens the picker for the first day at once. */
          openStartDate?: boolean;
          /** `plan` is a new template, which will receive the items of this plan. */
          planToCopy?: { id: string };
        }
      | undefined;
    DietQuestionsContainer: { cameFromTabs?: boolean; backEnabled?: boolean } | undefined;
  }
}
