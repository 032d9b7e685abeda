/*
 * Connects the product filters of one filter slice to the strip of active filters. The slice is
 * chosen by filterReducerName, which goes unchanged to the hook.
 */
import { useProductFilterToggles } from '../../core/filters/useProductFilterToggles';
import { ActiveFilterStrip } from './ActiveFilterStrip';

type Props = { filterReducerName?: string; hideCount?: boolean };

export function ActiveProductFilterContainer({ filterReducerName, hideCount }: Props) {
  const filters = useProductFilterToggles({ filterReducerName });
  return (
    <ActiveFilterStrip
      count={filters.totalCount}
      filters={filters}
      hideCount={hideCount}
      things="PRODUCTS"
    />
  );
}
