import { type FilterSliceSource, toggle } from './useFilterSlice';
import { type ProductFilters, useProductFilters } from './useProductFilters';

const togglesOf = (filters: ProductFilters) => ({
  updateDietFilters: toggle(
    filters.dietFilters,
    filters.dietFilterAdded,
    filters.dietFilterRemoved,
  ),
  updateAllergenFilters: toggle(
    filters.allergenFilters,
    filters.allergenFilterAdded,
    filters.allergenFilterRemoved,
  ),
  updateNutrientContentFilters: toggle(
    filters.nutrientContentFilters,
    filters.nutrientContentFilterAdded,
    filters.nutrientContentFilterRemoved,
  ),
  updateOtherCertificationsFilters: toggle(
    filters.otherCertificationsFilters,
    filters.otherCertificationsFilterAdded,
    filters.otherCertificationsFilterRemoved,
  ),
});

/**
 * Returns the product filters of the screen's slice, and functions that select and clear options.
 */
export function useProductFilterToggles(source: FilterSliceSource) {
  const filters = useProductFilters(source);
  return { ...filters, ...togglesOf(filters) };
}

export type ProductFilterToggles = ReturnType<typeof useProductFilterToggles>;
