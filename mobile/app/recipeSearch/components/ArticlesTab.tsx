import { BrowseRecipes } from '../../articles/components/BrowseRecipes';
import { ArticleSearchResultContainer } from './ArticleSearchResultContainer';
import { EmptyState } from './EmptyState';

type Props = { search: string; onSearchRecipes: (search: string) => void };

/** Shows articles by theme, or the results of a search. */
export function ArticlesTab({ search, onSearchRecipes }: Props) {
  if (!search) return <BrowseRecipes />;
  return (
    <ArticleSearchResultContainer
      emptyList={
        <EmptyState
          buttonText="SEARCH ALL RECIPES"
          onPress={() => onSearchRecipes(search)}
          picture={require('../../../assets/icons/recipe/dishes.png')}
          text={`There aren't any articles matching ${search}`}
        />
      }
      key={search}
      submittedSearchTerm={search}
    />
  );
}
