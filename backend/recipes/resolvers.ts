import { addRow } from '../core/database.ts';
import { idOf } from '../core/errors.ts';
import { defineResolvers } from '../core/resolvers.ts';

export const resolvers = defineResolvers({
  Mutation: {
    cookedRecipeMutation(_, { recipeId, confirmed, prompted, timeSpent }, context) {
      const id = addRow('cookedRecipes', {
        userId: context.requireUser().id,
        recipeId: idOf(recipeId, 'Recipe'),
        confirmed,
        prompted: prompted ?? false,
        timeSpent,
        recordedAt: new Date().toISOString(),
      });
      return { cookedRecipe: { id } };
    },
  },
});
