import type { ReactElement } from 'react';
import { View } from 'react-native';
import { ARTICLE_LIST_QUERY } from '../../articles/catalog/articlesCatalog';
import { ARTICLE_ITEM_PADDING, ArticleItem } from '../../articles/components/ArticleItem';
import { ArticleList } from '../../articles/components/ArticleList';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { usePages } from '../../core/graphql/usePages';
import { useQuery } from '../../core/graphql/useQuery';

const PAGE = 15;

type Props = { submittedSearchTerm: string; emptyList?: ReactElement };

/** Shows the articles that match a search. */
export function ArticleSearchResultContainer({ submittedSearchTerm, emptyList }: Props) {
  const variables = { searchQuery: submittedSearchTerm, first: PAGE };
  const articles = usePages(ARTICLE_LIST_QUERY, variables);
  return <ArticleList articles={articles} ListEmptyComponent={emptyList} />;
}

/** Shows the best article for a search above the recipes, or nothing when no article matches. */
export function BestArticle({ searchTerm }: { searchTerm: string }) {
  const { currentScreenWidth } = useScreenWidth();
  const { data } = useQuery(ARTICLE_LIST_QUERY, {
    variables: { searchQuery: searchTerm, first: 1 },
  });
  const [article] = data?.articleList.edges ?? [];
  const width = Math.min(currentScreenWidth, 600) - 2 * ARTICLE_ITEM_PADDING;
  return article ? (
    <View>
      <ArticleItem heightRatio={0.3} hideTags item={article} width={width} />
    </View>
  ) : null;
}
