import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { useState } from 'react';
import { useLatestCallback } from '../components/hooks/useLatestCallback';
import { useScreenWidth } from '../components/hooks/useScreenWidth';
import { track } from '../core/analytics/track';
import { useRecipeFilters } from '../core/filters/useRecipeFilters';
import type { RouteParams } from '../core/navigation/routeParams';
import type { useSearchField } from './useSearchField';

type Props = {
  filterReducerName: string;
  searchType: string;
  addToPlan?: boolean;
  /** The tab shows all recipes, not only the household's own. */
  isExploring: boolean;
  search: ReturnType<typeof useSearchField>;
};

/**
 * Returns the filters of the recipes tab, and the actions of its buttons. On the tab with the
 * household's own recipes, the buttons open the collections' screen, which has its own filters.
 */
export function useTabFilters(props: Props) {
  const { filterReducerName, searchType, addToPlan, isExploring, search } = props;
  const navigation = useNavigation<StackNavigationProp<RouteParams>>();
  const { isWideScreen } = useScreenWidth(false);
  const filters = useRecipeFilters({ filterReducerName });
  const [filtersToggledWide, setFiltersToggledWide] = useState(false);

  const openCollections = (params = {}) =>
    navigation.navigate('RecipeCollectionContainer', {
      allRecipeCollections: true,
      addToPlan,
      searchType,
      ...params,
    });

  const toggleCookNow = useLatestCallback(() => {
    track('TOGGLE_COOK_NOW', { cookNowFilter: !filters.cookNowFilter });
    if (isExploring) filters.cookNowToggled(!filters.cookNowFilter);
    else openCollections({ cookNowToggled: true });
  });

  const toggleFilters = useLatestCallback(() => {
    if (!isExploring) openCollections({ filtersToggled: true });
    else if (isWideScreen) {
      search.dismiss();
      setFiltersToggledWide(!filtersToggledWide);
    } else search.openFilters({ filterReducerName });
  });

  return {
    openCollections,
    foundCount: filters.loadingFilteredResults ? null : filters.filteredRecipeCount,
    buttons: {
      cookNowFilter: isExploring && filters.cookNowFilter,
      toggleCookNow,
      filterCount: isExploring ? filters.filterCount : 0,
      toggleFilters,
      filtersToggledWide,
    },
  };
}
