import { acceptedFields } from '../core/changes/changeTimes.ts';
import { all, changeRow } from '../core/database/database.ts';
import { connection } from '../core/graphql/connections.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { refuse } from '../core/refusals/errors.ts';
import { managedConnection } from './connections.ts';
import { closestLocation, findLocations, locationById, locationsNear } from './findLocations.ts';
import { zipCodeOf } from './nearby.ts';
import { existingStore, storeById } from './stores.ts';
import type { Store } from './tables.ts';
import { placeOf } from './zipCodes.ts';

export const locationResolvers = defineResolvers({
  Query: {
    findStoreLocationsByZipCode(_, { zipCode }, context) {
      context.requireUser();
      return connection(locationsNear(zipCode));
    },
    locationlessStores(_, __, context) {
      context.requireUser();
      return connection(all<Store>`SELECT * FROM stores WHERE locationless ORDER BY id`);
    },
    storeLocations(_, { storeId, query, ...page }, context) {
      const { householdId } = context.requireUser();
      const place = query?.trim() || zipCodeOf(householdId) || '';
      return connection(findLocations(existingStore(storeId), place), page);
    },
    closestStoreLocation(_, { address, storeId }, context) {
      context.requireUser();
      const found = closestLocation(existingStore(storeId), address);
      if (!found) return { valid: false, message: 'We can’t find this address' };
      if (found.location) return { valid: true, storeLocation: found.location };
      return { valid: true, message: 'The store has no location near this address' };
    },
    zipCodeInfo(_, { zipCode }, context) {
      context.requireUser();
      const { latitude, longitude, city, state } = placeOf(zipCode) ?? {};
      return { id: zipCode, zipCode, latitude, longitude, city, state };
    },
  },
  Mutation: {
    saveStoreLocationForStoreConnection(_, args, context) {
      const { storeConnectionId, storeLocationId } = args;
      const connection = managedConnection(context.requireUser(), storeConnectionId);
      const location = locationById(Number(storeLocationId));
      if (location?.storeId !== connection.storeId) {
        refuse('This location could not be saved');
      }
      const chosen = { storeLocationId: location.id };
      changeRow(
        'storeConnections',
        connection.id,
        acceptedFields('storeConnections', connection.id, chosen, context.changeTime),
      );
    },
  },
  StoreLocationNode: {
    store: ({ storeId }) => storeById(storeId),
  },
});
