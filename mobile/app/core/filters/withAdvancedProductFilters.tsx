import { withHook } from '../withHook';
import { type FilterSliceSource, toggle } from './useFilterSlice';
import { useProductFilters, type WithProductFilters } from './withProductFilters';

const togglesOf = (filters: WithProductFilters) => ({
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

function useAdvancedProductFilters(source: FilterSliceSource) {
  const filters = useProductFilters(source);
  return { ...filters, ...togglesOf(filters) };
}
export type WithAdvancedProductFilters = ReturnType<typeof useAdvancedProductFilters>;

/** Gives a screen one product filter slice, and functions that select and clear its options. */
export const withAdvancedProductFilters = withHook(useAdvancedProductFilters);
