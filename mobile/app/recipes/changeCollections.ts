import type { ApolloCache } from '@apollo/client';
import { changeOfCache } from '../core/data/change';
import { type NewShelf, type ShelfChange, shelfChanges } from '../core/shelves/shelfChanges';
import { shelvesAfter } from '../core/shelves/shelvesAfter';
import {
  ADD_RECIPE_COLLECTION_MUTATION,
  DELETE_RECIPE_COLLECTION_MUTATION,
  EDIT_RECIPE_COLLECTION_MUTATION,
  EDIT_RECIPE_COLLECTIONS_MUTATION,
} from './catalog/recipeCollectionsCatalog';
import { knownCollections } from './knownCollections';
import { collectionCacheId } from './recipeInCollection';

type Collection = { id: string; isActive: boolean; position: number | null };
type Collections = { householdRecipeCollections: { edges: readonly { node: Collection }[] } };

/** The cache's name of a field contains its arguments. */
const isOfVisible = (storeFieldName: string) => storeFieldName.includes('"isActive":true');

/** Adds a collection to the cached lists, at its position. */
function listCollection(cache: ApolloCache, { id, name, position, isActive }: NewShelf) {
  const record = {
    __typename: 'RecipeCollectionNode',
    ...{ id, name, position, isActive, isDefault: false },
    recipeCount: 0,
    hiddenRecipeCount: 0,
    recipeIds: [],
    recipecollectionitemSet: { edges: [] },
  };
  cache.modify<Collections>({
    fields: {
      householdRecipeCollections(known, { storeFieldName, readField, toReference }) {
        // The list may have been read again before the answer to this change has arrived.
        const isThere =
          'edges' in known && known.edges.some(({ node }) => readField('name', node) === name);
        if (!('edges' in known) || isThere || (!isActive && isOfVisible(storeFieldName)))
          return known;
        const edges = [...known.edges];
        const node = toReference(record, true) as unknown as Collection;
        edges.splice(position ?? edges.length, 0, { node });
        return { ...known, edges };
      },
    },
  });
}

function changeLists(cache: ApolloCache, changes: readonly ShelfChange[]) {
  const places = new Map<string, Collection>();
  cache.modify<Collections>({
    fields: {
      householdRecipeCollections(known, { storeFieldName, readField }) {
        if (!('edges' in known)) return known;
        const edges = known.edges.map(edge => ({
          edge,
          node: {
            id: readField<string>('id', edge.node) ?? '',
            isActive: readField<boolean>('isActive', edge.node) ?? true,
            position: readField<number>('position', edge.node) ?? null,
          },
        }));
        const listsVisible = isOfVisible(storeFieldName);
        const changed = shelvesAfter(edges, changes);
        // The list of all collections knows the places better than that of the visible ones.
        for (const { node } of changed) {
          if (!listsVisible || !places.has(node.id)) places.set(node.id, node);
        }
        const listed = changed.filter(({ node }) => node.isActive || !listsVisible);
        return { ...known, edges: listed.map(({ edge }) => edge) };
      },
    },
  });
  for (const { id, isActive, position } of places.values()) {
    const fields = { isActive: () => isActive, position: () => position };
    cache.modify<Collection>({ id: collectionCacheId(id), fields });
  }
}

export const collectionChanges = shelfChanges({
  name: 'recipe collections',
  typename: 'RecipeCollectionNode',
  called: 'collection',
  known: knownCollections,
  showNew: collections => [
    changeOfCache(cache => {
      for (const collection of collections) listCollection(cache, collection);
    }),
  ],
  show: changes => [changeOfCache(cache => changeLists(cache, changes))],

  async add(post, values) {
    const answer = await post(ADD_RECIPE_COLLECTION_MUTATION, values);
    return { ...answer, savedId: answer.recipeCollection?.id };
  },
  edit: (post, collectionId, changed) =>
    post(EDIT_RECIPE_COLLECTION_MUTATION, { collectionId, ...changed }),
  remove: (post, collectionId, seenSecondsAgo) =>
    post(DELETE_RECIPE_COLLECTION_MUTATION, { collectionId, seenSecondsAgo }),
  order: (post, orderedCollectionsIds, shownCollectionsIds) =>
    post(EDIT_RECIPE_COLLECTIONS_MUTATION, { orderedCollectionsIds, shownCollectionsIds }),
});
