import { graphql, pageInfoGQL, type ResultOf } from '../../core/data/graphql';

const articleCardGQL = graphql(`
  fragment articleCard on ArticleNode {
    id
    urlSlug
    title
    coverImage
    coreIngredient {
      id
      name
    }
    attributes {
      edges {
        node {
          id
          name
        }
      }
    }
  }
`);

export const ARTICLE_LIST_QUERY = graphql(
  `
    query articleList($searchQuery: String, $first: Int, $endCursor: String) {
      articleList(searchQuery: $searchQuery, first: $first, after: $endCursor) {
        edges {
          node {
            ...articleCard
          }
        }
        totalCount
        pageInfo {
          ...pageInfo
        }
      }
    }
  `,
  [articleCardGQL, pageInfoGQL],
);

export type ArticleEdge = ResultOf<typeof ARTICLE_LIST_QUERY>['articleList']['edges'][number];

export const ARTICLES_BY_ATTRIBUTE_QUERY = graphql(
  `
    query articlesByAttributeQuery($name: String, $first: Int = 15, $endCursor: String) {
      articlesByAttribute(name: $name, first: $first, after: $endCursor) {
        edges {
          node {
            ...articleCard
          }
        }
        totalCount
        pageInfo {
          ...pageInfo
        }
      }
    }
  `,
  [articleCardGQL, pageInfoGQL],
);

export const ATTRIBUTES_BY_THEME_QUERY = graphql(
  `
    query attributesByThemeQuery($theme: String, $first: Int = 15) {
      attributesByTheme(theme: $theme) {
        edges {
          node {
            id
            name
            theme
            coverImage
            articleSet(first: $first) {
              edges {
                node {
                  ...articleCard
                }
              }
            }
          }
        }
      }
    }
  `,
  [articleCardGQL],
);

export type AttributeEdge = ResultOf<
  typeof ATTRIBUTES_BY_THEME_QUERY
>['attributesByTheme']['edges'][number];

const articleRecipeGQL = graphql(`
  fragment articleRecipe on RecipeNode {
    id
    title
    imageFile
    smallImageFile
    publisher
    description
    getCalories
    averageRating
    reviewCount
    timeSeconds
    averagePricePerServing
  }
`);

export const ARTICLE_QUERY = graphql(
  `
    query articleQuery($urlSlug: String) {
      article(urlSlug: $urlSlug) {
        ...articleCard
        subtitle
        metaDatePublished
        featuredRecipe {
          ...articleRecipe
          servings
          prepTimeSeconds
          cookTimeSeconds
          recipeingredientSet {
            edges {
              node {
                id
                section
                baseIngredient
                preparationNotes
                unitName
                unitType
                imperialUnitQuantity
                quantityInGramsOrMl
                unitOfMeasurement {
                  defaultAbbreviationPlural
                  defaultAbbreviationSingular
                }
                coreIngredient {
                  id
                  imageFile
                  defaultUnit {
                    id
                    unitType
                    defaultAbbreviationPlural
                  }
                }
              }
            }
          }
          recipedirectionSet {
            edges {
              node {
                id
                section
                position
                rawDirectionString
              }
            }
          }
        }
        articleitemSet {
          edges {
            node {
              id
              recipe {
                ...articleRecipe
              }
            }
          }
        }
        questionAnswers {
          edges {
            node {
              id
              questionText
              answer
            }
          }
        }
        relatedArticles {
          edges {
            node {
              ...articleCard
            }
          }
        }
      }
    }
  `,
  [articleCardGQL, articleRecipeGQL],
);

export type Article = NonNullable<ResultOf<typeof ARTICLE_QUERY>['article']>;
export type ArticleRecipe = NonNullable<
  Article['articleitemSet']['edges'][number]['node']['recipe']
>;
export type FeaturedRecipe = NonNullable<Article['featuredRecipe']>;
