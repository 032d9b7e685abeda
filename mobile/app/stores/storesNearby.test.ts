import type { StoreConnectionEdge } from '../retailers/catalog/storeConnectionsCatalog';
import type { StoresNearby } from './catalog/storesCatalog';
import { arrangeStores } from './storesNearby';

const store = (id: string, nativeWebviewConnectEnabled = false) => ({
  id,
  nativeWebviewConnectEnabled,
});
const nearby = {
  findStoreLocationsByZipCode: {
    edges: ['kroger', 'kroger', 'target'].map(id => ({ node: { store: store(id) } })),
  },
  locationlessStores: { edges: [{ node: store('walmart', true) }, { node: store('instacart') }] },
} as StoresNearby;
const connectedTo = (id: string) =>
  ({ node: { id: `to ${id}`, store: store(id) } }) as StoreConnectionEdge;

test('every account is listed, beside the others at its store', () => {
  const { preferredStoreConnections, storeConnections } = arrangeStores(
    ['kroger', 'walmart', 'target', 'kroger', 'walmart'].map(connectedTo),
    nearby,
    'kroger',
  );
  expect(preferredStoreConnections).toHaveLength(2);
  expect(storeConnections.map(({ node }) => node.store.id)).toEqual([
    'walmart',
    'walmart',
    'target',
  ]);
});

test.each([
  [
    'nothing preferred',
    [],
    undefined,
    [undefined, [], ['walmart', 'kroger', 'target', 'instacart']],
  ],
  ['a preferred one', [], 'target', ['target', [], ['walmart', 'kroger', 'instacart']]],
  [
    'a connected one',
    ['kroger'],
    undefined,
    [undefined, ['kroger'], ['walmart', 'target', 'instacart']],
  ],
  // Instacart has no branches.
  [
    'a connected preferred one',
    ['instacart'],
    'instacart',
    ['instacart', [], ['walmart', 'kroger', 'target']],
  ],
])('with %s every retailer stands in the list once', (_, connected, preferredId, expected) => {
  const { preferredStore, preferredStoreConnections, storeConnections, otherStores } =
    arrangeStores(connected.map(connectedTo), nearby, preferredId);
  expect([
    preferredStore?.id ?? preferredStoreConnections[0]?.node.store.id,
    storeConnections.map(({ node }) => node.store.id),
    otherStores.map(({ id }) => id),
  ]).toEqual(expected);
});
