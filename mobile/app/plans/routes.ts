import type { ScreenTable } from '../core/navigation/routeParams';

type PlanCategory = { planCategoryId: string; planCategoryName: string };

type HeldPlan = { id: string; name?: string | null };

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    PlanContainer: undefined;
    PlanCategoryCollectionListContainer: PlanCategory;
    PlanCategorySearchContainer: Partial<PlanCategory> | undefined;
    PlanRecipesSearchContainer: { filterReducerName?: string } | undefined;
    PlanProductsSearchContainer:
      | { addingTo?: string; cart?: HeldCart; initialTab?: string }
      | undefined;
    SearchCollectionPlanProductsListContainer: {
      storeSearchCollectionId: string;
      cartId: string;
      title: string;
      storeImageLink?: string | null;
      storeLocationName?: string | null;
      addingTo?: string;
    };
    TemplatePlanListContainer: undefined;
    TemplatePlanDetailContainer: { planId?: string; plan?: HeldPlan };
    EditPlanMetaContainer:
      | {
          plan?: HeldPlan;
          /** Opens with the picker of the first day. */
          openStartDate?: boolean;
          /** Fills the plan from this one, which becomes a template. */
          planToCopy?: HeldPlan;
        }
      | undefined;
  }
}

export const planScreens: ScreenTable = {};
