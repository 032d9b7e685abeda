import type { ApolloCache } from '@apollo/client';
import { useMemo, useSyncExternalStore } from 'react';
import { changeOrWait } from '../core/changes/change';
import { defineChange } from '../core/changes/changeKinds';
import { isSaved, newId } from '../core/changes/newIds';
import { allUnsent, unsentChanges } from '../core/changes/unsentChanges';
import { client } from '../core/graphql/client';
import type { ResultOf } from '../core/graphql/graphql';
import { knownRecords } from '../core/graphql/knownRecords';
import { changeOfCache } from '../core/graphql/shownChange';
import { isNameTaken, type ShelfValues } from '../core/shelves/shelfChanges';
import { appStore } from '../core/store/appStore';
import {
  ADD_RECIPE_COLLECTION_MUTATION,
  ALL_RECIPE_COLLECTIONS_QUERY,
  RECIPE_COLLECTIONS,
} from './catalog/recipeCollectionsCatalog';
import { recipeCardGQL } from './catalog/recipeFields';
import type { UserRecipes } from './catalog/recipeListsCatalog';
import { collectionCacheId, RECIPE_IN_COLLECTION } from './recipeInCollection';

type Collection = ShelfValues & { id: string };
type Collections = { householdRecipeCollections: { edges: readonly { node: { id: string } }[] } };

/** Adds a collection to the cached lists, at its position. */
function listCollection(cache: ApolloCache, collection: Collection) {
  const { id, name, position, isActive } = collection;
  const record = {
    __typename: 'RecipeCollectionNode',
    ...{ id, name, position, isActive, isDefault: false },
    recipeCount: 0,
    recipecollectionitemSet: { edges: [] },
  };
  cache.modify<Collections>({
    fields: {
      householdRecipeCollections(known, { storeFieldName, readField, toReference }) {
        const isForVisible = storeFieldName.includes('"isActive":true');
        // The list may have been read again before the answer to this change has arrived.
        const isThere =
          'edges' in known && known.edges.some(({ node }) => readField('name', node) === name);
        if (!('edges' in known) || isThere || (isForVisible && !isActive)) return known;
        const edges = [...known.edges];
        const node = toReference(record, true) as unknown as { id: string };
        edges.splice(position ?? edges.length, 0, { node });
        return { ...known, edges };
      },
    },
  });
}

const NEW_COLLECTION = defineChange({
  name: 'new collection',
  recordIds: ({ id }: Collection) => [collectionCacheId(id)],
  addedTo: () => 'recipe collections',
  show: collections => [
    changeOfCache(cache => {
      for (const collection of collections) listCollection(cache, collection);
    }),
  ],
  async send({ id, ...values }, post) {
    const answer = await post(ADD_RECIPE_COLLECTION_MUTATION, values);
    const { recipeCollection } = answer;
    return { ...answer, savedIds: recipeCollection ? { [id]: recipeCollection.id } : undefined };
  },
});

export const knownCollections = () =>
  [RECIPE_COLLECTIONS, { query: ALL_RECIPE_COLLECTIONS_QUERY }].flatMap(
    list =>
      client.readQuery<ResultOf<typeof ALL_RECIPE_COLLECTIONS_QUERY>>(list, true)
        ?.householdRecipeCollections.edges ?? [],
  );

/** If so, the user is told. */
export const isCollectionNameTaken = (name: string) =>
  isNameTaken('collection', knownCollections(), name);

/**
 * Adds a collection. Resolves to whether it was added, also if it waits for a connection; if not,
 * the user has been told. Recipes can be put into it at once, by the id that it has until then.
 */
export async function addCollection({ name: typed, ...values }: ShelfValues, id = newId()) {
  const name = typed.trim();
  if (isCollectionNameTaken(name)) return false;
  return !!(await changeOrWait(NEW_COLLECTION, { ...values, name, id }));
}

const ONLY_PAGE = {
  startCursor: null,
  endCursor: null,
  hasNextPage: false,
  hasPreviousPage: false,
};

/**
 * Returns the recipes of a collection that isn't saved yet, and undefined for all others: only the
 * device knows them.
 */
export function useRecipesOfNewCollection(collectionId?: string | null): UserRecipes | undefined {
  const unsent = useSyncExternalStore(appStore.subscribe, allUnsent);
  // biome-ignore lint/correctness/useExhaustiveDependencies: reads the same changes
  return useMemo(() => {
    if (!collectionId || isSaved(collectionId)) return undefined;
    const recipeIds = new Set<string>();
    for (const change of unsentChanges(RECIPE_IN_COLLECTION)) {
      if (change.collectionId !== collectionId) continue;
      if (change.isIn) recipeIds.add(change.recipeId);
      else recipeIds.delete(change.recipeId);
    }
    const recipes = knownRecords('RecipeNode', [...recipeIds], recipeCardGQL);
    const unknown = { loading: false, originallyPublishedAt: null, copiedFrom: null };
    const edges = recipes.map(recipe => ({
      node: { ...recipe, ...unknown, published: true, publishedBy: null },
    }));
    return { edges, pageInfo: ONLY_PAGE, totalCount: edges.length } as unknown as UserRecipes;
  }, [collectionId, unsent]);
}
