import { notYet } from '../core/notYet.ts';
import { defineResolvers } from '../core/resolvers.ts';
import { settings } from '../core/settings.ts';
import { fileAddress } from '../core/uploads.ts';
import { standInFor } from '../standIns/site.ts';
import { connectionResolvers } from './connectionResolvers.ts';

const storeResolvers = defineResolvers({
  Query: notYet(
    'newEligibleStoresForHousehold',
    'allStores',
    'findStoreLocationsByZipCode',
    'locationlessStores',
    'storeLocations',
    'storeSearchCollection',
    'productsForStoreSearchCollection',
  ),
  Mutation: notYet('saveStoreLocationForStoreConnection', 'storeRequestsMutation'),
  StoreNode: {
    imageLink: ({ imageLink }, _, { origin }) => fileAddress(origin, imageLink),
    loginUrl: ({ name, url, signInPath }, _, { origin }) => {
      const site = settings.retailerStandIns ? standInFor(name, origin) : url;
      return signInPath && site && site + signInPath;
    },
  },
});

export const resolvers = [storeResolvers, connectionResolvers];
