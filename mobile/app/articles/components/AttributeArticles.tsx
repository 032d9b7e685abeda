import { usePages } from '../../core/graphql/usePages';
import { ARTICLES_BY_ATTRIBUTE_QUERY } from '../catalog/articlesCatalog';
import { ArticleList } from './ArticleList';

/** Shows all articles with the same attribute. */
export const AttributeArticles = ({ name }: { name: string }) => (
  <ArticleList articles={usePages(ARTICLES_BY_ATTRIBUTE_QUERY, { name })} />
);
