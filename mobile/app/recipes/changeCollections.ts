import type { ApolloCache } from '@apollo/client';
import { changeOfCache } from '../core/graphql/shownChange';
import { type ShelfChange, shelfChanges } from '../core/shelves/shelfChanges';
import { shelvesAfter } from '../core/shelves/shelvesAfter';
import {
  DELETE_RECIPE_COLLECTION_MUTATION,
  EDIT_RECIPE_COLLECTION_MUTATION,
  EDIT_RECIPE_COLLECTIONS_MUTATION,
} from './catalog/recipeCollectionsCatalog';
// New collections are listed before they are moved.
import { knownCollections } from './newCollections';
import { collectionCacheId } from './recipeInCollection';

type Collection = { id: string; isActive: boolean; position: number | null };
type Collections = { householdRecipeCollections: { edges: readonly { node: Collection }[] } };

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
        const isForVisible = storeFieldName.includes('"isActive":true');
        const changed = shelvesAfter(edges, changes);
        // The list of all collections knows the places better than that of the visible ones.
        for (const { node } of changed) {
          if (!isForVisible || !places.has(node.id)) places.set(node.id, node);
        }
        const listed = changed.filter(({ node }) => node.isActive || !isForVisible);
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
  show: changes => [changeOfCache(cache => changeLists(cache, changes))],

  edit: (post, collectionId, changed) =>
    post(EDIT_RECIPE_COLLECTION_MUTATION, { collectionId, ...changed }),
  remove: (post, collectionId) => post(DELETE_RECIPE_COLLECTION_MUTATION, { collectionId }),
  order: (post, orderedCollectionsIds, shownCollectionsIds) =>
    post(EDIT_RECIPE_COLLECTIONS_MUTATION, { orderedCollectionsIds, shownCollectionsIds }),
});
