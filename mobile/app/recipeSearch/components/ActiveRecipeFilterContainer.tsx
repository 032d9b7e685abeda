/*
 * Connects the recipe filters of one slice to the strip of active filters, with a count that the
 * caller can replace.
 */
import { useRecipeFilterToggles } from '../../core/filters/useRecipeFilterToggles';
import { ActiveFilterStrip } from './ActiveFilterStrip';

type Props = {
  filterReducerName?: string;
  /** Shown instead of the filter slice's own count, even when it is empty. */
  filteredRecipeCountOverride?: number | '' | null;
  hideRecipeCount?: boolean;
};

export function ActiveRecipeFilterContainer({ filterReducerName, ...props }: Props) {
  const filters = useRecipeFilterToggles({ filterReducerName });
  // The default applies only to undefined: an override of null, '' or 0 is kept.
  const { filteredRecipeCountOverride: count = filters.filteredRecipeCount } = props;
  return (
    <ActiveFilterStrip
      count={count}
      filters={filters}
      hideCount={props.hideRecipeCount}
      things="RECIPES"
    />
  );
}
