import type { ReactElement } from 'react';
import { View } from 'react-native';
import { useBestArticle, useFoundArticles } from '../../articles/catalog/useArticles';
import { ARTICLE_ITEM_PADDING, ArticleItem } from '../../articles/components/ArticleItem';
import { ArticleList } from '../../articles/components/ArticleList';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';

type Props = { submittedSearchTerm: string; emptyList?: ReactElement };

/** Shows the articles that match a search. */
export function ArticleSearchResultContainer({ submittedSearchTerm, emptyList }: Props) {
  const articles = useFoundArticles(submittedSearchTerm);
  return <ArticleList articles={articles} ListEmptyComponent={emptyList} />;
}

/** Shows the best article for a search above the recipes, or nothing when no article matches. */
export function BestArticle({ searchTerm }: { searchTerm: string }) {
  const { currentScreenWidth } = useScreenWidth();
  const article = useBestArticle(searchTerm);
  const width = Math.min(currentScreenWidth, 600) - 2 * ARTICLE_ITEM_PADDING;
  return article ? (
    <View>
      <ArticleItem heightRatio={0.3} hideTags item={article} width={width} />
    </View>
  ) : null;
}
