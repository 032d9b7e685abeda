import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { BrowseRecipes } from '../../articles/components/BrowseRecipes';
import type { RouteParams } from '../../core/navigation/routeParams';
import { RECIPE_LIST_TABS } from '../../recipes/tabSets';
import { ArticleSearchResultContainer } from './ArticleSearchResultContainer';
import { EmptyState } from './EmptyState';

/** Shows articles by theme, or the results of a search. */
export function ArticlesTab({ search }: { search: string }) {
  const navigation = useNavigation<StackNavigationProp<RouteParams, 'RecipeSearchContainer'>>();
  if (!search) return <BrowseRecipes />;
  const searchRecipes = () =>
    navigation.push('RecipeSearchContainer', {
      currentTab: RECIPE_LIST_TABS.ALL,
      searchTermOverride: search,
    });
  return (
    <ArticleSearchResultContainer
      emptyList={
        <EmptyState
          buttonText="SEARCH ALL RECIPES"
          onPress={searchRecipes}
          picture={require('../../../assets/icons/recipe/dishes.png')}
          text={`There aren't any articles matching ${search}`}
        />
      }
      key={search}
      submittedSearchTerm={search}
    />
  );
}
