import {
  DEFAULT_REDUCER_NAME,
  NUTRIENT_CONTENT_FILTER_ADDED,
  NUTRIENT_CONTENT_FILTER_REMOVED,
  OTHER_CERTIFICATIONS_FILTER_ADDED,
  OTHER_CERTIFICATIONS_FILTER_REMOVED,
} from '../../actions/productFilterActions';
import {
  PRODUCT_SEARCH_TERM_RESET,
  PRODUCT_SEARCH_TERM_SUBMITTED,
} from '../../actions/productSearchActions';
import {
  ALLERGEN_FILTER_ADDED,
  ALLERGEN_FILTER_REMOVED,
  CLEAR_ALLERGEN_FILTERS,
  CLEAR_DIET_FILTERS,
  DIET_FILTER_ADDED,
  DIET_FILTER_REMOVED,
  FILTERS_RESET,
  SET_LOADING_FILTERED_RESULTS,
  SET_REMEMBER_DIETS_ALLERGENS,
  TOTAL_COUNT_UPDATED,
} from '../../actions/recipeFilterActions';
import {
  addTo,
  type Change,
  changesOf,
  filterReducer,
  named,
  newHash,
  removeFrom,
} from './filterSlice';

type ProductFilterState = {
  filterCount: number;
  totalCount: number;
  dietFilters: readonly string[];
  allergenFilters: readonly string[];
  nutrientContentFilters: readonly string[];
  otherCertificationsFilters: readonly string[];
  rememberDietsAllergens: boolean;
  loadingFilteredResults: boolean;
  submittedSearchTerm: string;
  hash: string;
};

const INITIAL_STATE: ProductFilterState = {
  filterCount: 0,
  totalCount: 0,
  dietFilters: [],
  allergenFilters: [],
  nutrientContentFilters: [],
  otherCertificationsFilters: [],
  rememberDietsAllergens: true,
  loadingFilteredResults: false,
  submittedSearchTerm: '',
  hash: newHash(),
};

const getFiltersCount = (state: ProductFilterState) =>
  [
    state.dietFilters,
    state.allergenFilters,
    state.nutrientContentFilters,
    state.otherCertificationsFilters,
  ].flat().length;

type Fields = Partial<ProductFilterState>;

const { plain, filter } = changesOf(getFiltersCount);

const CHANGES: Record<string, Change<ProductFilterState>> = {
  [DIET_FILTER_ADDED]: filter(addTo('dietFilters')),
  [DIET_FILTER_REMOVED]: filter(removeFrom('dietFilters')),
  [CLEAR_DIET_FILTERS]: filter(() => ({ dietFilters: [] })),
  [ALLERGEN_FILTER_ADDED]: filter(addTo('allergenFilters')),
  [ALLERGEN_FILTER_REMOVED]: filter(removeFrom('allergenFilters')),
  [CLEAR_ALLERGEN_FILTERS]: filter(() => ({ allergenFilters: [] })),
  [NUTRIENT_CONTENT_FILTER_ADDED]: filter(addTo('nutrientContentFilters')),
  [NUTRIENT_CONTENT_FILTER_REMOVED]: filter(removeFrom('nutrientContentFilters')),
  [OTHER_CERTIFICATIONS_FILTER_ADDED]: filter(addTo('otherCertificationsFilters')),
  [OTHER_CERTIFICATIONS_FILTER_REMOVED]: filter(removeFrom('otherCertificationsFilters')),
  // This keeps diets and allergens, because they describe the user, not the search.
  [FILTERS_RESET]: filter(() => ({ nutrientContentFilters: [], otherCertificationsFilters: [] })),

  [SET_REMEMBER_DIETS_ALLERGENS]: plain((rememberDietsAllergens: boolean) => ({
    rememberDietsAllergens,
  })),
  [TOTAL_COUNT_UPDATED]: plain((totalCount: number) => ({
    totalCount,
    loadingFilteredResults: false,
  })),
  [SET_LOADING_FILTERED_RESULTS]: plain((loadingFilteredResults: boolean) => ({
    loadingFilteredResults,
  })),
  [PRODUCT_SEARCH_TERM_SUBMITTED]: plain((submittedSearchTerm: string) => ({
    submittedSearchTerm,
  })),
  [PRODUCT_SEARCH_TERM_RESET]: plain(() => ({ submittedSearchTerm: '' })),
};

export const getReducer = (name = DEFAULT_REDUCER_NAME, overrides: Fields = {}) =>
  filterReducer({ ...INITIAL_STATE, ...overrides }, named(name, CHANGES));
