import { useRef, useState } from 'react';
import { useLatestCallback } from '../components/hooks/useLatestCallback';
import { useOnMount } from '../components/hooks/useOnMount';
import { useScreenWidth } from '../components/hooks/useScreenWidth';
import { track } from '../core/analytics/track';
import { useRecipeFilters } from '../core/filters/useRecipeFilters';
import { NavigationService } from '../core/navigation/navigationService';
import type { ScreenProps } from '../core/navigation/routeParams';
import { appStore } from '../core/store/appStore';
import type { useSearchField } from './useSearchField';

/** A separate filter slice, so that the filters of the recipes tab don't change. */
export const COLLECTION_FILTERS = 'collectionRecipeFilter';

/** Returns the filters of the collections' screen, and the actions of its buttons. */
export function useCollectionFilters(
  { route }: ScreenProps<'RecipeCollectionContainer'>,
  search: ReturnType<typeof useSearchField>,
) {
  const { collection, allRecipeCollections, ...asked } = route.params ?? {};
  const { isWideScreen } = useScreenWidth(false);
  const filters = useRecipeFilters({ filterReducerName: COLLECTION_FILTERS });
  const [filtersToggledWide, setFiltersToggledWide] = useState(false);
  const hashBeforeFilters = useRef('');

  // The Redux store is only updated after the first render, but the first search must already use
  // this filter.
  const [isOpening, setOpening] = useState(true);
  const cookNowFilter = (isOpening && !!asked.cookNowToggled) || filters.cookNowFilter;

  const toggleCookNow = useLatestCallback(() => {
    track('TOGGLE_COOK_NOW', { cookNowFilter: !cookNowFilter });
    filters.cookNowToggled(!cookNowFilter);
  });

  /**
   * If the user opened this screen only for its filters and has changed none, this also closes the
   * screen itself.
   */
  const goBackIfNoChange = () => {
    const { hash } = appStore.getState()[COLLECTION_FILTERS];
    NavigationService.goBack();
    if (hash === hashBeforeFilters.current) NavigationService.goBack();
  };

  const toggleFilters = (cameForFilters = false) => {
    hashBeforeFilters.current = filters.hash;
    if (isWideScreen) {
      search.dismiss();
      setFiltersToggledWide(!filtersToggledWide);
      return;
    }
    search.openFilters({
      allRecipeCollections,
      filterReducerName: COLLECTION_FILTERS,
      recipeCollectionId: collection?.id,
      ...(cameForFilters && { goBackIfNoChange }),
    });
  };

  useOnMount(() => {
    if (asked.cookNowToggled) filters.cookNowToggled(true);
    if (asked.filtersToggled) toggleFilters(true);
    setOpening(false);
  });

  return {
    cookNowFilter,
    toggleCookNow,
    filterCount: filters.filterCount,
    toggleFilters: () => toggleFilters(),
    filtersToggledWide,
    /** The number of recipes that the last search found in each collection. */
    counts: filters.filteredRecipeCountForCollection,
  };
}
