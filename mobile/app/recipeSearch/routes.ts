import type { ScreenTable } from '../core/navigation/routeParams';
import type { RecipeListTab } from '../recipes/tabSets';
import type { OpenedCollection } from './components/EmptyCollection';

type Ingredient = { node: { id: string; name: string } };

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    RecipeSearchContainer: { currentTab?: RecipeListTab; searchTermOverride?: string } | undefined;
    RecipeFilterContainer:
      | {
          filterReducerName?: string;
          disableCookNow?: boolean;
          /** Opens the sections of diets, allergens and dislikes at first. */
          expanded?: boolean;
          /**
           * The filters belong to this collection, or to all collections together, so their recipes
           * are counted.
           */
          recipeCollectionId?: string;
          allRecipeCollections?: boolean;
          /**
           * The filters belong to the results of a search, so the screen never says "all recipes".
           */
          isSearch?: boolean;
          /** Called instead of going back. */
          goBackIfNoChange?: () => void;
        }
      | undefined;
    ProductFilterContainer:
      | { filterReducerName?: string; goBackIfNoChange?: () => void }
      | undefined;
    SelectDislikedIngredientsContainer: { filterReducerName?: string } | undefined;
    SearchCoreIngredientsContainer:
      | {
          /** Returns whether the ingredient was added. */
          onSelectIngredient?: (ingredient: Ingredient) => boolean;
          onUndo?: (ingredient: Ingredient) => void;
        }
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
          /**
           * Opens the screen with only recipes that can be cooked now, or with the filters open.
           */
          cookNowToggled?: boolean;
          filtersToggled?: boolean;
        }
      | undefined;
    FilteredRecipeSetContainer:
      | {
          filteredRecipeSetTitle?: string;
          filteredRecipeSetId?: string;
          /**
           * Used instead of a recipe set: recipes that the user has "created", "imported", marked
           * as "favorites" or "cooked".
           */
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
