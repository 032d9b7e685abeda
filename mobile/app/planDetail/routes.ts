import type { ScreenTable } from '../core/navigation/routeParams';
import type { RecipeListTab } from '../recipes/tabSets';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    PlanRecipesSearchContainer: { currentTab?: RecipeListTab } | undefined;
  }
}

// Opened together with what adds to a plan.
export const planScreens: ScreenTable = {};
