import { request } from '../core/graphql/send';
import { expectSuccess } from '../core/toast/failures';
import {
  BULK_CREATE_OR_UPDATE_RECIPE_DIRECTION_MUTATION,
  BULK_CREATE_OR_UPDATE_RECIPE_INGREDIENT_MUTATION,
} from '../recipes/catalog/recipeAuthoringCatalog';
import type { RecipeLists } from '../recipes/catalog/recipesCatalog';

type Entry = { text: string; section: string | null };

/**
 * Writes one entry per line, with headings that begin with "#". Users can enter them in the same
 * way.
 */
function writeList(entries: Entry[]) {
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
    textOf: ({ unfilteredRecipeingredientSet }: RecipeLists) =>
      writeList(
        unfilteredRecipeingredientSet.edges.map(({ node }) => ({
          text: node.rawIngredientString,
          section: node.section,
        })),
      ),
    async send(recipeId: string, rawIngredientListString: string) {
      const variables = { recipeId, rawIngredientListString };
      expectSuccess(await request(BULK_CREATE_OR_UPDATE_RECIPE_INGREDIENT_MUTATION, variables));
    },
  },
  directions: {
    textOf: ({ recipedirectionSet }: RecipeLists) =>
      writeList(
        recipedirectionSet.edges.map(({ node }) => ({
          text: node.rawDirectionString,
          section: node.section,
        })),
      ),
    async send(recipeId: string, rawDirectionListString: string) {
      const variables = { recipeId, rawDirectionListString };
      expectSuccess(await request(BULK_CREATE_OR_UPDATE_RECIPE_DIRECTION_MUTATION, variables));
    },
  },
};

export type RecipeListName = keyof typeof RECIPE_LISTS;
