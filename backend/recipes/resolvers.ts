import { connection } from '../core/connections.ts';
import type { Context } from '../core/context.ts';
import { addRow } from '../core/database.ts';
import { idOf, refused } from '../core/errors.ts';
import { defineResolvers } from '../core/resolvers.ts';

const none = (_: unknown, __: unknown, context: Context) => {
  context.requireUser();
  return connection<never>([]);
};

const notYet = (_: unknown, __: unknown, context: Context) => {
  context.requireUser();
  return refused('Recipes can’t be changed yet');
};

const CHANGES = [
  'importRecipe',
  'copyRecipe',
  'deleteRecipe',
  'deleteRecipeImport',
  'createRecipe',
  'editRecipe',
  'addRecipeIngredient',
  'editRecipeIngredient',
  'deleteRecipeIngredient',
  'addRecipeDirection',
  'editRecipeDirection',
  'deleteRecipeDirection',
  'linkRecipeIngredientToDirection',
  'bulkCreateOrUpdateRecipeIngredient',
  'bulkCreateOrUpdateRecipeDirection',
  'getRecipePictureUploadUrl',
  'getRecipeFromImageUploadUrlMutation',
  'saveRecipeByImageMutation',
  'addRecipeCollection',
  'editRecipeCollection',
  'editRecipeCollections',
  'deleteRecipeCollection',
  'addToRecipeCollection',
  'deleteFromRecipeCollection',
];

export const resolvers = defineResolvers({
  Query: {
    userRecipes: none,
    mostCommonMissingIngredients: none,
    householdRecipeCollections: none,
    filteredRecipeSet: none,
    recipesForFilteredRecipeSet: none,
    combinedUserRecipeSet: none,
    publisherRecipes: none,
    collectionItems: none,
    userCookedRecipes: none,
  },
  Mutation: {
    ...Object.fromEntries(CHANGES.map(name => [name, notYet])),
    cookedRecipeMutation(_, { recipeId, confirmed, prompted, timeSpent }, context) {
      addRow('cookedRecipes', {
        userId: context.requireUser().id,
        recipeId: idOf(recipeId ?? '', 'Recipe'),
        confirmed: confirmed ?? false,
        prompted: prompted ?? false,
        timeSpent,
        recordedAt: new Date().toISOString(),
      });
      return {};
    },
  },
});
