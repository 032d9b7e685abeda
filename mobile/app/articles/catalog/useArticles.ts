import { usePages, useQuery } from '../../core/data/read';
import {
  ARTICLE_LIST_QUERY,
  ARTICLE_QUERY,
  ARTICLES_BY_ATTRIBUTE_QUERY,
  ATTRIBUTES_BY_THEME_QUERY,
} from './articlesCatalog';

const PAGE = 15;

/** Reads an article with all the data for its screen. */
export const useArticle = (urlSlug: string) => useQuery(ARTICLE_QUERY, { variables: { urlSlug } });

/** Reads the articles that match a search, the best one first. */
export const useFoundArticles = (searchQuery: string) =>
  usePages(ARTICLE_LIST_QUERY, { searchQuery, first: PAGE });

/** Returns the article that matches a search best, if there is one. */
export const useBestArticle = (searchQuery: string) =>
  useQuery(ARTICLE_LIST_QUERY, { variables: { searchQuery, first: 1 } }).data?.articleList.edges[0];

/** Reads all articles with the same attribute. */
export const useArticlesWith = (attribute: string) =>
  usePages(ARTICLES_BY_ATTRIBUTE_QUERY, { name: attribute });

/** Reads the attributes of a theme, each with its first articles. */
export const useAttributesOfTheme = (theme?: string) =>
  useQuery(ATTRIBUTES_BY_THEME_QUERY, { variables: { theme } });
