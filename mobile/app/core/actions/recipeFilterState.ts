import type { WIDEST_LIMITS } from 'backend/schema/words';
import type { ListFilter } from './listFilters';

type Limits = typeof WIDEST_LIMITS;

/** What a user has chosen to search recipes, and what is known about the results. */
export interface RecipeFilterState extends Record<ListFilter, readonly string[]>, Limits {
  /** True while no filter is active; the filter screens then hide the strip of active filters. */
  horizontalRecipeList: boolean;
  filterCount: number;
  totalCount: number | '';
  sortBy: string | null;
  dietFilters: readonly string[];
  /** Allergens that no result may contain. */
  allergenFilters: readonly string[];
  dislikedIngredientsFilters: readonly string[];
  /** Keeps the ids of removed ingredients, because they are looked up after the removal. */
  dislikedIngredientsIdByName: Readonly<Record<string, string>>;
  rememberDietsAllergens: boolean;
  cookNowFilter: boolean;
  videoFilter: boolean | null;
  disableSubstitutes: boolean;
  filteredRecipeCount: number | null;
  /** The number of results by collection id; "allRecipeCollections" holds the sum. */
  filteredRecipeCountForCollection: Readonly<Record<string, number>>;
  loadingFilteredResults: boolean;
  hash: string;
}
