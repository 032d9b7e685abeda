import type { ComponentType } from 'react';
import type { FilterSliceSource } from './filterSliceBinding';
import { toggle } from './filterToggles';
import { type WithProductFilters, withProductFilters } from './withProductFilters';

/** What a tap on an option does: it chooses the option, or clears the one that is chosen. */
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

export type WithAdvancedProductFilters = WithProductFilters & ReturnType<typeof togglesOf>;

/** Gives a screen one product filter slice with functions that choose and clear its options. */
export function withAdvancedProductFilters<Props extends WithAdvancedProductFilters>(
  Screen: ComponentType<Props>,
) {
  const AdvancedProductFilters = (props: WithProductFilters) => (
    <Screen {...togglesOf(props)} {...(props as Props)} />
  );
  return withProductFilters(AdvancedProductFilters) as ComponentType<
    Omit<Props, keyof WithAdvancedProductFilters> & FilterSliceSource
  >;
}
