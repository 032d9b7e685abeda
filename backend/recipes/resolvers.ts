import './keptRecipes.ts';
import { all } from '../core/database/database.ts';
import { wholeList } from '../core/graphql/connections.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { authoringResolvers } from './authoring.ts';
import { collectionResolvers } from './collections.ts';
import { cookedRecipeResolvers } from './cookedRecipes.ts';
import { importResolvers } from './importing.ts';
import { meantRecipe, rememberView } from './recipeAccess.ts';
import { recipeChangeResolvers } from './recipeChanges.ts';
import { findsUnfinished, searchesCollections } from './recipeFilters.ts';
import { recipeNodes } from './recipeNodes.ts';
import { recipePhotoResolvers } from './recipePhotos.ts';
import {
  dependsOnPantry,
  mostCommonMissingIngredients,
  rememberSearch,
  searchRecipes,
} from './recipeSearch.ts';
import { recipeSetResolvers } from './recipeSets.ts';
import type { Course } from './tables.ts';

export const resolvers = [
  recipeNodes,
  collectionResolvers,
  cookedRecipeResolvers,
  authoringResolvers,
  recipeChangeResolvers,
  importResolvers,
  recipePhotoResolvers,
  recipeSetResolvers,
  defineResolvers({
    Query: {
      recipe(_, { id }, context) {
        const user = context.requireUser();
        const recipe = meantRecipe(user, id);
        if (recipe) rememberView(user, recipe);
        return recipe;
      },
      userRecipes(_, { first, after, ...search }, context) {
        const user = context.requireUser();
        if (!after && !search.relatedRecipeId) rememberSearch(search, context);
        // An answer with nothing but the number of recipes has no type that belongs to this area.
        context.follows.add('recipes');
        if (dependsOnPantry(search)) context.follows.add('pantry');
        if (searchesCollections(search) || findsUnfinished(search)) {
          context.follows.add('collections');
        }
        return searchRecipes(search, { first, after }, user, context.requireHousehold());
      },
      courses(_, __, context) {
        context.requireUser();
        return all<Course>`SELECT * FROM courses ORDER BY id`;
      },
      cuisines(_, __, context) {
        context.requireUser();
        return all<{ id: number; name: string }>`SELECT * FROM cuisines ORDER BY id`;
      },
      mostCommonMissingIngredients(_, __, context) {
        // The answer depends on the user's settings for substitutes, which belong to this area.
        context.follows.add('recipes');
        return wholeList(
          mostCommonMissingIngredients(context.requireUser(), context.requireHousehold()),
        );
      },
    },
  }),
];
