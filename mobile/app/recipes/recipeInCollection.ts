import { defineChange } from '../core/changes/changeKinds';
import { changeOfCache, changeOfRecords } from '../core/graphql/shownChange';
import {
  ADD_TO_RECIPE_COLLECTION_MUTATION,
  DELETE_FROM_RECIPE_COLLECTION_MUTATION,
} from './catalog/recipeCollectionsCatalog';

type Membership = { recipeId: string; collectionId: string; isIn: boolean };

/** A removed recipe disappears from the lists of its collection. */
const withoutRecipe = ({ recipeId, collectionId }: Membership) =>
  changeOfCache(cache =>
    cache.modify<{ userRecipes: { edges: readonly { node: { id: string } }[] } }>({
      fields: {
        userRecipes: (known, { storeFieldName, readField }) =>
          'edges' in known && storeFieldName.includes(`"recipeCollectionId":"${collectionId}"`)
            ? {
                ...known,
                edges: known.edges.filter(({ node }) => readField('id', node) !== recipeId),
              }
            : known,
      },
    }),
  );

/** Saves a recipe in a collection, or takes it out. */
export const RECIPE_IN_COLLECTION = defineChange<Membership>({
  name: 'recipe in collection',
  recordIds: ({ recipeId, collectionId }) => [`recipe ${recipeId} in ${collectionId}`],
  show: changes => [
    changeOfRecords(
      changes.flatMap(({ isIn, recipeId }) => (isIn ? `RecipeNode:${recipeId}` : [])),
      { isUserFavorite: true },
    ),
    ...changes.filter(({ isIn }) => !isIn).map(withoutRecipe),
  ],
  send: ({ isIn, ...named }, post) =>
    isIn
      ? post(ADD_TO_RECIPE_COLLECTION_MUTATION, named)
      : post(DELETE_FROM_RECIPE_COLLECTION_MUTATION, named),
  lost: ({ isIn }) =>
    isIn
      ? 'A recipe could not be saved in your collection, because it no longer exists'
      : undefined,
});
