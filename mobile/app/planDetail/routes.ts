import type { ScreenTable } from '../core/navigation/routeParams';
import type { RecipeListTab } from '../recipes/tabSets';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    PlanRecipesSearchContainer:
      | { currentTab?: RecipeListTab; searchTermOverride?: string }
      | undefined;
  }
}

export const planScreens = {
  PlanContainer: () => import('./screens/PlanContainer'),
  PlanCategoryCollectionListContainer: () =>
    import('./screens/PlanCategoryCollectionListContainer'),
  PlanCategorySearchContainer: () => import('./screens/PlanCategorySearchContainer'),
  PlanRecipesSearchContainer: () => import('./screens/PlanRecipesSearchContainer'),
  PlanProductsSearchContainer: () => import('./screens/PlanProductsSearchContainer'),
  SearchCollectionPlanProductsListContainer: () =>
    import('./screens/SearchCollectionPlanProductsListContainer'),
} satisfies ScreenTable;
