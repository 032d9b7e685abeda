import { allergensFilterOptions, dietFilterOptions } from '../filterOptions';
import { FilterGroup } from './FilterSection';

type Props = {
  dietFilters: readonly string[];
  updateDietFilters: (diet: string) => void;
  allergenFilters: readonly string[];
  updateAllergenFilters: (allergen: string) => void;
};

/** How somebody eats, and what they must not. */
export const DietFilterGroups = (filters: Props) => (
  <>
    <FilterGroup
      currentFilters={filters.dietFilters}
      filterType="Diet"
      optionList={dietFilterOptions}
      title="Diets"
      updateFunction={filters.updateDietFilters}
    />
    <FilterGroup
      currentFilters={filters.allergenFilters}
      filterType="Allergens"
      optionList={allergensFilterOptions}
      prefix="NO "
      title="Allergens"
      updateFunction={filters.updateAllergenFilters}
    />
  </>
);
