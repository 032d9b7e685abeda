import type { ApolloCache, Reference } from '@apollo/client';
import { changeOfCache, defineChange, isSaved } from '../core/data/change';
import { graphql } from '../core/data/graphql';
import { knownRecords } from '../core/data/read';
import {
  ADD_TO_RECIPE_COLLECTION_MUTATION,
  DELETE_FROM_RECIPE_COLLECTION_MUTATION,
} from './catalog/recipeCollectionsCatalog';
import { userRecipeGQL } from './catalog/recipeListsCatalog';

export const collectionCacheId = (collectionId: string) => `RecipeCollectionNode:${collectionId}`;

type Membership = { recipeId: string; collectionId: string; isIn: boolean };

type Recipes = { edges: readonly { node: Reference }[]; totalCount: number };

/** A search in the collection doesn't show what is saved meanwhile. */
const IS_SEARCH =
  /"(searchTerm|cookNowFilter|videoFilter|(course|cuisine|technique|ingredient)Filters)":/;

const recipesOfCollectionGQL = graphql(`
  fragment recipesOfCollection on RecipeCollectionNode {
    recipeIds
  }
`);

/** Returns the recipes of a collection, or nothing if the device doesn't know it. */
export const recipesIn = (cache: ApolloCache, collectionId: string) =>
  cache.readFragment({ id: collectionCacheId(collectionId), fragment: recipesOfCollectionGQL })
    ?.recipeIds;

/** Whoever saves a recipe again, or takes it out again, changes nothing. */
const changeOfMembership = (
  { recipeId, collectionId, isIn }: Membership,
  change: (cache: ApolloCache) => void,
) =>
  changeOfCache(cache => {
    if (recipesIn(cache, collectionId)?.includes(recipeId) !== isIn) change(cache);
  });

/** The lists of the collection get the recipe, or lose it. */
const changeOfRecipes = (membership: Membership) => {
  const { recipeId, collectionId, isIn } = membership;
  const [recipe] = knownRecords(userRecipeGQL, isIn ? [recipeId] : []);
  return changeOfMembership(membership, cache =>
    cache.modify<{ userRecipes: Recipes }>({
      fields: {
        userRecipes(known, { storeFieldName, readField }) {
          if (!('edges' in known)) return known;
          if (!storeFieldName.includes(`"recipeCollectionId":"${collectionId}"`)) return known;
          const edges = known.edges.filter(({ node }) => readField('id', node) !== recipeId);
          if (recipe?.title && !IS_SEARCH.test(storeFieldName)) {
            const fragment = { fragment: userRecipeGQL, fragmentName: 'userRecipe' };
            const node = cache.writeFragment({ ...fragment, data: recipe });
            if (node) edges.unshift({ node });
          }
          const totalCount = known.totalCount + edges.length - known.edges.length;
          return { ...known, edges, totalCount };
        },
      },
    }),
  );
};

type Item = { node: { recipe: Reference } };
type Collection = {
  recipeCount: number;
  recipeIds: readonly string[];
  recipecollectionitemSet: { edges: readonly Item[] };
};

/** The collection shows how many recipes it has, and the pictures of the newest ones. */
const changeOfCollection = (membership: Membership) =>
  changeOfMembership(membership, cache => {
    const { recipeId, collectionId, isIn } = membership;
    const id = collectionCacheId(collectionId);
    const recipe = { __ref: `RecipeNode:${recipeId}` };
    cache.modify<Collection>({
      id,
      fields: {
        recipeCount: (count: number) => Math.max(count + (isIn ? 1 : -1), 0),
        recipeIds(ids) {
          const others = (ids as readonly string[]).filter(id => id !== recipeId);
          return isIn ? [recipeId, ...others] : others;
        },
        recipecollectionitemSet(known, { readField }) {
          if (!('edges' in known)) return known;
          const others = known.edges.filter(
            ({ node }) => readField<Reference>('recipe', node as never)?.__ref !== recipe.__ref,
          );
          const hasPicture = ['imageFile', 'smallImageFile'].every(
            name => readField(name, recipe) !== undefined,
          );
          if (!isIn || !hasPicture) return { ...known, edges: others };
          const node = { __typename: 'RecipeCollectionItemNode', id: recipeId, recipe };
          return { ...known, edges: [{ node }, ...others] };
        },
      },
    });
  });

/** Saves a recipe in a collection, or takes it out. */
export const RECIPE_IN_COLLECTION = defineChange<Membership>({
  name: 'recipe in collection',
  recordIds: ({ recipeId, collectionId }) => [
    // A new collection is saved first.
    isSaved(collectionId)
      ? `recipe ${recipeId} in ${collectionId}`
      : collectionCacheId(collectionId),
  ],
  show: changes => changes.flatMap(made => [changeOfRecipes(made), changeOfCollection(made)]),
  send: ({ isIn, ...named }, post) =>
    isIn
      ? post(ADD_TO_RECIPE_COLLECTION_MUTATION, named)
      : post(DELETE_FROM_RECIPE_COLLECTION_MUTATION, named),
  lost: ({ isIn }) =>
    isIn
      ? 'A recipe could not be saved in your collection, because it no longer exists'
      : undefined,
});
