import { recordSearch } from '../accounts/searches.ts';
import { one } from '../core/database/database.ts';
import { connection, wholeList } from '../core/graphql/connections.ts';
import type { Context } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { markedPath } from '../core/web/staticPictures.ts';
import type { CoreIngredient } from '../products/tables.ts';
import { searchRecipes } from '../recipes/recipeSearch.ts';
import type { Recipe } from '../recipes/tables.ts';
import {
  type Article,
  type Attribute,
  articles,
  articlesAbout,
  articlesWith,
  attributes,
  coverArticles,
  relatedTo,
} from './articles.ts';

type ArticleItem = { id: string; recipe: Recipe; article: Article };

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    ArticleNode: Article;
    AttributeNode: Attribute;
    ArticleItemNode: ArticleItem;
  }
}

const MOST_RECIPES = 8;
/** The application shows the featured recipe behind the sixth of the others. */
const FEWEST_BESIDE_FEATURED = 6;

/** Returns the recipes of an article, and the best one of them, which is featured. */
function recipesOf({ recipes }: Article, context: Context) {
  const { edges } = searchRecipes(
    recipes,
    { first: 1 + MOST_RECIPES },
    context.requireUser(),
    context.requireHousehold(),
  );
  const [best, ...others] = edges.map(({ node }) => node);
  const isRepeated = others.length < FEWEST_BESIDE_FEATURED;
  return { featured: best, listed: best && isRepeated ? [best, ...others] : others };
}

const coverOf = ({ urlSlug }: Article) => markedPath(`articles/${urlSlug}.webp`);

const page = (
  found: Article[],
  { offset, ...rest }: { offset?: number | null; first?: number | null; after?: string | null },
) => connection(found.slice(Math.max(offset ?? 0, 0)), rest);

export const resolvers = defineResolvers({
  Query: {
    articleList(_, { searchQuery, relatedArticleId, ...rest }, context) {
      context.requireUser();
      // A request for a single article comes from the recipe search, which shows it above its
      // results. It isn't recorded as a search for articles.
      if (rest.first !== 1 && !rest.after) recordSearch(context, 'ARTICLE', searchQuery);
      const origin = articles.find(({ id }) => id === Number(relatedArticleId));
      return page(origin ? relatedTo(origin) : articlesAbout(searchQuery), rest);
    },
    articlesByAttribute(_, { name, ...rest }, context) {
      context.requireUser();
      return page(articlesWith(name), rest);
    },
    attributesByTheme(_, { theme }, context) {
      context.requireUser();
      return connection(attributes.filter(attribute => attribute.theme === theme));
    },
    article(_, { urlSlug }, context) {
      context.requireUser();
      return articles.find(article => article.urlSlug === urlSlug);
    },
  },
  ArticleNode: {
    coverImage: coverOf,
    coreIngredient: ({ food }) =>
      food ? one<CoreIngredient>`SELECT * FROM coreIngredients WHERE name = ${food}` : undefined,
    attributes: ({ tags }) => connection(attributes.filter(({ name }) => tags.includes(name))),
    featuredRecipe: (article, _, context) => recipesOf(article, context).featured,
    articleitemSet: (article, _, context) =>
      wholeList(
        recipesOf(article, context).listed.map(recipe => ({
          id: `${article.id}-${recipe.id}`,
          recipe,
          article,
        })),
      ),
    questionAnswers: ({ id, answers }) =>
      wholeList(answers.map((entry, place) => ({ id: 1_000_000 + id * 100 + place, ...entry }))),
    relatedArticles: article => connection(relatedTo(article)),
  },
  AttributeNode: {
    coverImage: ({ name }) => coverOf(coverArticles[name]),
    articleSet: ({ name }, rest) => page(articlesWith(name), rest),
  },
});
