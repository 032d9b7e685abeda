import { notYet } from '../core/notYet.ts';
import { defineResolvers } from '../core/resolvers.ts';
import { fileAddress } from '../core/uploads.ts';

export const resolvers = defineResolvers({
  Query: notYet(
    'newEligibleStoresForHousehold',
    'allStores',
    'findStoreLocationsByZipCode',
    'locationlessStores',
    'storeLocations',
    'storeSearchCollection',
    'productsForStoreSearchCollection',
  ),
  Mutation: notYet(
    'createStoreConnectionMutation',
    'connectStoreMutation',
    'updateStoreConnection',
    'deleteStoreConnection',
    'removeAllPurchasesMutation',
    'updateStoreConnectionCredentialsStatusMutation',
    'setStoreConnectionScrapeStatusMutation',
    'saveWebViewStoreResponsesMutation',
    'processWebViewInvoiceResponsesMutation',
    'saveStoreLocationForStoreConnection',
    'storeRequestsMutation',
  ),
  StoreNode: {
    imageLink: ({ imageLink }, _, { origin }) => fileAddress(origin, imageLink),
  },
});
