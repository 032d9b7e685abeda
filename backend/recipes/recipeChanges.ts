import { run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { refuse } from '../core/refusals/errors.ts';
import { collectImport } from './collections.ts';
import { copyRecipe } from './copyRecipe.ts';
import { recipeEdit } from './observableRecipes.ts';
import { knownRecipe } from './recipeAccess.ts';
import type { Recipe } from './tables.ts';

/** The copy will be edited, and then differs from what the publisher has written. */
const forEditing = (recipe: Recipe): Recipe => ({
  ...recipe,
  publisher: null,
  publisherUrl: null,
  published: 0,
  publishedAt: null,
  importType: null,
  copiedFromId: recipe.id,
  formerId: null,
});

/** Plans and shopping lists of the writer's household follow. */
export const deleteRecipe = (writer: User, recipeId: number) =>
  recipeEdit.make(
    { user: writer, recipeId, isDeletion: true },
    () => run`DELETE FROM recipes WHERE id = ${recipeId}`,
  );

export const recipeChangeResolvers = defineResolvers({
  Mutation: {
    copyRecipe(_, { recipeId }, context) {
      const user = context.requireUser();
      const { id } = copyRecipe(user, forEditing(knownRecipe(user, recipeId)));
      // If the user is interrupted while editing, they find the copy among the imported recipes.
      collectImport(user, id);
      return { recipe: knownRecipe(user, id) };
    },
    deleteRecipe(_, { recipeId }, context) {
      const user = context.requireUser();
      const recipe = knownRecipe(user, recipeId);
      if (recipe.publishedById !== user.id)
        refuse('Only the person who wrote this recipe can delete it');
      deleteRecipe(user, recipe.id);
    },
  },
});
