import type { ReactElement } from 'react';
import { View } from 'react-native';
import { useBestArticle, useFoundArticles } from '../../articles/catalog/useArticles';
import { ArticleItem } from '../../articles/components/ArticleItem';
import { ArticleList } from '../../articles/components/ArticleList';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';

type Props = { submittedSearchTerm: string; emptyList?: ReactElement };

/** Shows the articles that match a search. */
export function ArticleSearchResultContainer({ submittedSearchTerm, emptyList }: Props) {
  const articles = useFoundArticles(submittedSearchTerm);
  return <ArticleList articles={articles} ListEmptyComponent={emptyList} />;
}

/** The recipe cards have the same. */
const MARGIN = 10;

/** Shows the best article for a search above the recipes, or nothing when no article matches. */
export function BestArticle({ searchTerm }: { searchTerm: string }) {
  const { currentScreenWidth } = useScreenWidth();
  const article = useBestArticle(searchTerm);
  const width = currentScreenWidth - 2 * MARGIN;
  return article ? (
    <View>
      <ArticleItem heightRatio={0.3} hideTags item={article} margin={MARGIN} width={width} />
    </View>
  ) : null;
}
