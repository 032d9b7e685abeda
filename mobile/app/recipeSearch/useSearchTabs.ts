import { CommonActions, useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { useState } from 'react';
import { useDispatch } from 'react-redux';
import type { RecipeTheme } from '../articles/recipeThemes';
import { useWhen } from '../components/hooks/useWhen';
import { changeRecipeTabs } from '../core/actions/recipeActions';
import { track } from '../core/analytics/track';
import { currentScreenName } from '../core/navigation/navigationState';
import type { RouteParams } from '../core/navigation/routeParams';
import { RECIPE_LIST_TABS, type RecipeListTab } from '../recipes/tabSets';
import type { useSearchField } from './useSearchField';

const { ALL } = RECIPE_LIST_TABS;

type Props = {
  currentTab: RecipeListTab;
  /** A search that another screen asks for. */
  searchTermOverride?: string;
  /** The recipes are for a plan. The screen then covers the plan, and returns to it. */
  addToPlan?: boolean;
  search: ReturnType<typeof useSearchField>;
};

/**
 * Changes between the tabs of the recipe search. Every tab but the first is a second screen on top
 * of it, so that the first one keeps its search.
 */
export function useSearchTabs({ currentTab, searchTermOverride, addToPlan, search }: Props) {
  const navigation = useNavigation<StackNavigationProp<RouteParams, 'RecipeSearchContainer'>>();
  const dispatch = useDispatch();
  const isFirst = currentTab === ALL;
  /** The theme of the articles that are shown instead of all themes. */
  const [theme, chooseTheme] = useState<RecipeTheme>();

  /** After an import, more than one screen lies above the first tab. */
  const countAboveFirstTab = () => {
    const { routes } = navigation.getState();
    const { name } = routes[routes.length - 1];
    const first = routes.findLastIndex(route => {
      const { currentTab: tab = ALL } = (route.params ?? {}) as { currentTab?: RecipeListTab };
      return route.name === name && tab === ALL;
    });
    return first < 0 ? 1 : routes.length - 1 - first;
  };

  const changeTab = (tab: RecipeListTab) => {
    track('CHANGE_RECIPES_TAB', { screen_name: currentScreenName(), type: tab });
    dispatch(changeRecipeTabs(tab));
    search.dismiss();
    chooseTheme(undefined);
    if (tab === currentTab) return;
    if (!isFirst) navigation.pop(countAboveFirstTab());
    if (tab !== ALL) {
      const route = addToPlan ? 'PlanRecipesSearchContainer' : 'RecipeSearchContainer';
      navigation.push(route, { currentTab: tab, skipAnimation: true });
    }
  };

  /** Returns from another tab to the first one, and searches there. */
  const searchInFirstTab = (term: string) => {
    const { routes, index } = navigation.getState();
    const ask = CommonActions.setParams({ searchTermOverride: term });
    navigation.dispatch({ ...ask, source: routes[index - countAboveFirstTab()].key });
    changeTab(ALL);
  };
  // An empty search replaces the earlier one, too: the other screen asks for all recipes.
  useWhen(searchTermOverride !== undefined, () => {
    search.submit(searchTermOverride ?? '');
    // Otherwise the same search could not be asked for again.
    navigation.setParams({ searchTermOverride: undefined });
  });

  const leaveTheme = theme && !search.submitted ? () => chooseTheme(undefined) : undefined;
  const leaveScreen = addToPlan ? () => navigation.pop(isFirst ? 1 : 2) : undefined;
  return {
    changeTab,
    searchInFirstTab,
    theme,
    chooseTheme,
    /** Missing where there is nothing to go back to. */
    leave: leaveTheme ?? leaveScreen,
  };
}
