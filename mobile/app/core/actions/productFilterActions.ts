import { forFilterSlice } from './filterAction';
import {
  ALLERGEN_FILTER_ADDED,
  ALLERGEN_FILTER_REMOVED,
  CLEAR_ALLERGEN_FILTERS,
  CLEAR_DIET_FILTERS,
  DIET_FILTER_ADDED,
  DIET_FILTER_REMOVED,
  SET_REMEMBER_DIETS_ALLERGENS,
} from './recipeFilterActions';

export const NUTRIENT_CONTENT_FILTER_ADDED = 'NUTRIENT_CONTENT_FILTER_ADDED';
export const NUTRIENT_CONTENT_FILTER_REMOVED = 'NUTRIENT_CONTENT_FILTER_REMOVED';
export const OTHER_CERTIFICATIONS_FILTER_ADDED = 'OTHER_CERTIFICATIONS_FILTER_ADDED';
export const OTHER_CERTIFICATIONS_FILTER_REMOVED = 'OTHER_CERTIFICATIONS_FILTER_REMOVED';

/** The slice that changes when the caller names none. */
export const DEFAULT_REDUCER_NAME = 'productFilter';

// Diets and allergens in a product search are not the user's own preferences. The slice's name in
// the action type keeps them out of the recipe filters, and from being saved.
export const dietFilterAdded = forFilterSlice<string>(DIET_FILTER_ADDED, DEFAULT_REDUCER_NAME);
export const dietFilterRemoved = forFilterSlice<string>(DIET_FILTER_REMOVED, DEFAULT_REDUCER_NAME);
export const clearDietFilters = (slice = DEFAULT_REDUCER_NAME) => ({
  type: CLEAR_DIET_FILTERS + slice,
});
export const allergenFilterAdded = forFilterSlice<string>(
  ALLERGEN_FILTER_ADDED,
  DEFAULT_REDUCER_NAME,
);
export const allergenFilterRemoved = forFilterSlice<string>(
  ALLERGEN_FILTER_REMOVED,
  DEFAULT_REDUCER_NAME,
);
export const clearAllergenFilters = (slice = DEFAULT_REDUCER_NAME) => ({
  type: CLEAR_ALLERGEN_FILTERS + slice,
});
export const setRememberDietsAllergens = forFilterSlice<boolean>(
  SET_REMEMBER_DIETS_ALLERGENS,
  DEFAULT_REDUCER_NAME,
);
export const nutrientContentFilterAdded = forFilterSlice<string>(NUTRIENT_CONTENT_FILTER_ADDED);
export const nutrientContentFilterRemoved = forFilterSlice<string>(NUTRIENT_CONTENT_FILTER_REMOVED);
export const otherCertificationsFilterAdded = forFilterSlice<string>(
  OTHER_CERTIFICATIONS_FILTER_ADDED,
);
export const otherCertificationsFilterRemoved = forFilterSlice<string>(
  OTHER_CERTIFICATIONS_FILTER_REMOVED,
);
