import type { ScreenTable } from '../core/navigation/routeParams';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    RecipeSearchContainer:
      | { currentTab?: string; searchTerm?: string; filterReducerName?: string }
      | undefined;
    RecipeFilterContainer: { filterReducerName?: string; expanded?: boolean } | undefined;
    ProductFilterContainer: { filterReducerName?: string } | undefined;
    SelectDislikedIngredientsContainer: { filterReducerName?: string } | undefined;
    SearchCoreIngredientsContainer: { filterReducerName?: string } | undefined;
    PublisherRecipeListContainer: { publisher?: string } | undefined;
    RecipeCollectionContainer:
      | { collection?: { id?: string; name: string }; addToPlan?: boolean }
      | undefined;
    FilteredRecipeSetContainer: { title?: string; setType?: string } | undefined;
    CollectionContainer: { collectionTitle: string; collectionId: string; cookNow?: boolean };
  }
}

export const recipeSearchScreens: ScreenTable = {};
