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
  FILTERS_RESET_WITH_SEARCH,
  SET_LOADING_FILTERED_RESULTS,
  SET_REMEMBER_DIETS_ALLERGENS,
  TOTAL_COUNT_UPDATED,
} from '../../actions/recipeFilterActions';
import { type Change, filterReducer, named, newHash, without } from './filterSlice';

export type ProductFilterState = {
  filterCount: number;
  totalCount: number;
  loadingResults: boolean;
  dietFilters: readonly string[];
  allergenFilters: readonly string[];
  nutrientContentFilters: readonly string[];
  otherCertificationsFilters: readonly string[];
  rememberDietsAllergens: boolean;
  loadingFilteredResults: boolean;
  searchTerm: string;
  activeSearch: boolean;
  submittedSearchTerm: string;
  hash: string;
};

export const INITIAL_STATE: ProductFilterState = {
  filterCount: 0,
  totalCount: 0,
  loadingResults: false,
  dietFilters: [],
  allergenFilters: [],
  nutrientContentFilters: [],
  otherCertificationsFilters: [],
  rememberDietsAllergens: true,
  loadingFilteredResults: false,
  searchTerm: '',
  activeSearch: false,
  submittedSearchTerm: '',
  hash: newHash(),
};

export const getFiltersCount = (state: ProductFilterState) =>
  [
    state.dietFilters,
    state.allergenFilters,
    state.nutrientContentFilters,
    state.otherCertificationsFilters,
  ].flat().length;

type Fields = Partial<ProductFilterState>;

const plain =
  <Payload>(change: (payload: Payload, state: ProductFilterState) => Fields) =>
  (state: ProductFilterState, payload: Payload): ProductFilterState => ({
    ...state,
    ...change(payload, state),
  });

/** A change of the filters themselves: they are counted again and the lists fetch anew. */
const filter =
  <Payload>(change: (payload: Payload, state: ProductFilterState) => Fields) =>
  (state: ProductFilterState, payload: Payload): ProductFilterState => {
    const next = { ...state, ...change(payload, state) };
    return { ...next, filterCount: getFiltersCount(next), hash: newHash() };
  };

// Diets and allergens stay: they say who eats, not what is looked for.
const NO_CHOICES = {
  nutrientContentFilters: [],
  otherCertificationsFilters: [],
  loadingResults: false,
};

const CHANGES: Record<string, Change<ProductFilterState>> = {
  [DIET_FILTER_ADDED]: filter((diet: string, state) => ({
    dietFilters: [...state.dietFilters, diet],
  })),
  [DIET_FILTER_REMOVED]: filter((diet: string, state) => ({
    dietFilters: without(state.dietFilters, diet),
  })),
  [CLEAR_DIET_FILTERS]: filter(() => ({ dietFilters: [] })),
  [ALLERGEN_FILTER_ADDED]: filter((allergen: string, state) => ({
    allergenFilters: [...state.allergenFilters, allergen],
  })),
  [ALLERGEN_FILTER_REMOVED]: filter((allergen: string, state) => ({
    allergenFilters: without(state.allergenFilters, allergen),
  })),
  [CLEAR_ALLERGEN_FILTERS]: filter(() => ({ allergenFilters: [] })),
  [NUTRIENT_CONTENT_FILTER_ADDED]: filter((content: string, state) => ({
    nutrientContentFilters: [...state.nutrientContentFilters, content],
  })),
  [NUTRIENT_CONTENT_FILTER_REMOVED]: filter((content: string, state) => ({
    nutrientContentFilters: without(state.nutrientContentFilters, content),
  })),
  [OTHER_CERTIFICATIONS_FILTER_ADDED]: filter((certification: string, state) => ({
    otherCertificationsFilters: [...state.otherCertificationsFilters, certification],
  })),
  [OTHER_CERTIFICATIONS_FILTER_REMOVED]: filter((certification: string, state) => ({
    otherCertificationsFilters: without(state.otherCertificationsFilters, certification),
  })),
  [FILTERS_RESET]: filter(() => NO_CHOICES),
  [FILTERS_RESET_WITH_SEARCH]: filter(() => ({
    ...NO_CHOICES,
    searchTerm: '',
    submittedSearchTerm: '',
  })),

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
  [PRODUCT_SEARCH_TERM_SUBMITTED]: plain((searchTerm: string) => ({
    searchTerm,
    submittedSearchTerm: searchTerm,
  })),
  [PRODUCT_SEARCH_TERM_RESET]: plain(() => ({ searchTerm: '', submittedSearchTerm: '' })),
};

export const getReducer = (name = DEFAULT_REDUCER_NAME, overrides: Fields = {}) =>
  filterReducer({ ...INITIAL_STATE, ...overrides }, named(name, CHANGES));
