import type { PlanFacts, PlanKind } from './catalog/planFields';

type PlanCategory = { planCategoryId: string; planCategoryName: string };

export type ProductsTab = 'ALL' | 'PAST PURCHASES' | 'SAVED';

/** What an opener knows already, shown until the whole plan has arrived. */
export type HeldPlan = { id: string } & Partial<PlanFacts>;

/** The template plans of everybody, the user's own, and those that they have saved. */
export const TABS = { ALL: 'ALL', MY_PLANS: 'MY PLANS', SAVED: 'SAVED' } as const;
export type TemplatesTab = (typeof TABS)[keyof typeof TABS];

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    PlanContainer: undefined;
    PlanCategoryCollectionListContainer: PlanCategory;
    PlanCategorySearchContainer: Partial<PlanCategory> | undefined;
    PlanProductsSearchContainer:
      | { addingTo?: string; cart?: HeldCart; initialTab?: ProductsTab }
      | undefined;
    SearchCollectionPlanProductsListContainer: {
      storeSearchCollectionId: string;
      cartId: string;
      title: string;
      storeImageLink?: string | null;
      storeLocationName?: string | null;
      addingTo?: string;
    };
    TemplatePlanListContainer: { initialTab?: TemplatesTab } | undefined;
    TemplatePlanDetailContainer: {
      planId?: string;
      plan?: HeldPlan;
      /** A plan of the household's own past. */
      pastPlan?: boolean;
      /** After its items were copied into a plan, in place of showing that plan. */
      onSelectPlan?: () => void;
    };
    EditPlanMetaContainer:
      | {
          /** Without one it is the plan that the household follows. */
          plan?: PlanKind;
          /** Opens with the picker of the first day. */
          openStartDate?: boolean;
          /** The plan is a new template, to be filled from this one. */
          planToCopy?: { id: string };
        }
      | undefined;
    DietQuestionsContainer: { cameFromTabs?: boolean; backEnabled?: boolean } | undefined;
  }
}
