import { useArticlesWith } from '../catalog/useArticles';
import { ArticleList } from './ArticleList';

/** Shows all articles with the same attribute. */
export const AttributeArticles = ({ name }: { name: string }) => (
  <ArticleList articles={useArticlesWith(name)} />
);
