import type { ResultOf } from 'gql.tada';
import { graphql } from '../core/data/graphql';
import { request } from '../core/data/send';
import { expectSuccess } from '../core/toast/failures';
import {
  BULK_CREATE_OR_UPDATE_RECIPE_DIRECTION_MUTATION,
  BULK_CREATE_OR_UPDATE_RECIPE_INGREDIENT_MUTATION,
} from '../recipes/catalog/recipeAuthoringCatalog';

/** The parts of a recipe that are texts. */
export const RECIPE_TEXTS = graphql(`
  fragment recipeTexts on RecipeNode {
    id
    title
    description
    unfilteredRecipeingredientSet {
      edges {
        node {
          id
          section
          rawIngredientString
        }
      }
    }
    recipedirectionSet {
      edges {
        node {
          id
          section
          rawDirectionString
        }
      }
    }
  }
`);

type RecipeTexts = ResultOf<typeof RECIPE_TEXTS>;

type Entry = { text: string; section: string | null };

const textsIn = (entries: readonly Entry[]) => entries.map(({ text }) => text);

/**
 * Writes one entry per line, with headings that begin with "#". Users can enter them in the same
 * way.
 */
export function writeList(entries: readonly Entry[]) {
  let current = '';
  return entries
    .map(({ text, section }) => {
      const heading = section && section !== current ? `# ${section}\n\n` : '';
      current = section || current;
      return `${heading}${text}\n\n`;
    })
    .join('');
}

/** Converts a recipe's ingredients or steps to one text, and saves the edited text as a whole. */
export const RECIPE_LISTS = {
  ingredients: {
    entriesOf: ({ unfilteredRecipeingredientSet }: RecipeTexts) =>
      unfilteredRecipeingredientSet.edges.map(({ node }) => ({
        text: node.rawIngredientString,
        section: node.section,
      })),
    async send(
      recipeId: string,
      rawIngredientListString: string,
      shown: readonly Entry[],
      wish?: object,
    ) {
      const variables = { recipeId, rawIngredientListString, shownLines: textsIn(shown) };
      expectSuccess(
        await request(BULK_CREATE_OR_UPDATE_RECIPE_INGREDIENT_MUTATION, variables, wish),
      );
    },
  },
  directions: {
    entriesOf: ({ recipedirectionSet }: RecipeTexts) =>
      recipedirectionSet.edges.map(({ node }) => ({
        text: node.rawDirectionString,
        section: node.section,
      })),
    async send(
      recipeId: string,
      rawDirectionListString: string,
      shown: readonly Entry[],
      wish?: object,
    ) {
      const variables = { recipeId, rawDirectionListString, shownLines: textsIn(shown) };
      expectSuccess(
        await request(BULK_CREATE_OR_UPDATE_RECIPE_DIRECTION_MUTATION, variables, wish),
      );
    },
  },
};

export type RecipeListName = keyof typeof RECIPE_LISTS;
