type PlanCategory = { planCategoryId: string; planCategoryName: string };

export type ProductsTab = 'ALL' | 'PAST PURCHASES' | 'SAVED';

export type HeldPlan = { id: string; name?: string | null };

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
    TemplatePlanListContainer: undefined;
    TemplatePlanDetailContainer: {
      planId?: string;
      plan?: HeldPlan;
      /** A plan of the household's own past. */
      pastPlan?: boolean;
      /** After its items were copied into a plan. */
      onSelectPlan?: () => void;
    };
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
