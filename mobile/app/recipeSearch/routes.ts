import type { ScreenTable } from '../core/navigation/routeParams';
import type { RecipeListTab } from '../recipes/tabSets';
import type { OpenedCollection } from './components/EmptyCollection';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    RecipeSearchContainer: { currentTab?: RecipeListTab; searchTermOverride?: string } | undefined;
    RecipeFilterContainer:
      | {
          filterReducerName?: string;
          disableCookNow?: boolean;
          /** The diets, allergens and dislikes stand open. */
          expanded?: boolean;
          /** The number of recipes is that of this collection, or of all collections together. */
          recipeCollectionId?: string;
          allRecipeCollections?: boolean;
          /** The recipes are those that a search found, and so never all. */
          isSearch?: boolean;
          /** In place of going back. */
          goBackIfNoChange?: () => void;
        }
      | undefined;
    ProductFilterContainer:
      | { filterReducerName?: string; goBackIfNoChange?: () => void }
      | undefined;
    SelectDislikedIngredientsContainer: { filterReducerName?: string } | undefined;
    SearchCoreIngredientsContainer:
      | { onSelectIngredient?: (ingredient: { node: { id: string; name: string } }) => void }
      | undefined;
    PublisherRecipeListContainer:
      | { publisher?: string | null; publisherUrl?: string | null }
      | undefined;
    RecipeCollectionContainer:
      | {
          collection?: OpenedCollection;
          allRecipeCollections?: boolean;
          addToPlan?: boolean;
          searchType?: string;
          /** Opens with cook-now on, or with its filters. */
          cookNowToggled?: boolean;
          filtersToggled?: boolean;
        }
      | undefined;
    FilteredRecipeSetContainer:
      | {
          filteredRecipeSetTitle?: string;
          filteredRecipeSetId?: string;
          /** In place of a set: "created", "imported", "favorites" or "cooked" by the user. */
          setType?: string;
          viewingUserId?: string;
        }
      | undefined;
    CollectionContainer: { collectionTitle: string; collectionId: string; cookNow?: boolean };
  }
}

export const recipeSearchScreens = {
  SearchCoreIngredientsContainer: () => import('./screens/SearchCoreIngredientsContainer'),
  SelectDislikedIngredientsContainer: () => import('./screens/SelectDislikedIngredientsContainer'),
  RecipeSearchContainer: () => import('./screens/RecipeSearchContainer'),
  ProductFilterContainer: () => import('./screens/ProductFilterContainer'),
  CollectionContainer: () => import('./screens/CollectionContainer'),
  RecipeCollectionContainer: () => import('./screens/RecipeCollectionContainer'),
  FilteredRecipeSetContainer: () => import('./screens/FilteredRecipeSetContainer'),
  PublisherRecipeListContainer: () => import('./screens/PublisherRecipeListContainer'),
  RecipeFilterContainer: () => import('./screens/RecipeFilterContainer'),
} satisfies ScreenTable;
