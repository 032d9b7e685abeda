import { isIP } from 'node:net';
import { changed } from '../core/changes/events.ts';
import { addRow, all, changeRow, one, run } from '../core/database/database.ts';
import type { Stored } from '../core/database/tables.d.ts';
import { wholeList } from '../core/graphql/connections.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { notOk, refused } from '../core/refusals/errors.ts';
import { ANSWERS } from '../schema/answers.ts';
import { zipCodeOf } from '../stores/nearby.ts';
import { placeOf } from '../stores/zipCodes.ts';
import { changeUser, noteTimeZone } from './accounts.ts';

type DeliveryAddress = Stored['deliveryAddresses'];

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    DeliveryAddressNode: DeliveryAddress;
  }
}

/** The resolvers for the users' ZIP codes and delivery addresses. */
export const addressResolvers = defineResolvers({
  Query: {
    location(_, __, context) {
      const { id, householdId } = context.requireUser();
      const zipCode = zipCodeOf(householdId);
      const { latitude, longitude } = placeOf(zipCode) ?? {};
      return zipCode ? { id, zipCode, latitude, longitude } : null;
    },
    deliveryAddresses: (_, __, context) =>
      wholeList(
        all<DeliveryAddress>`
          SELECT * FROM deliveryAddresses WHERE userId = ${context.requireUser().id} ORDER BY id`,
      ),
  },
  DeliveryAddressNode: {
    zipCode: ({ zipCode }) => ({ id: zipCode, zipCode }),
  },
  Mutation: {
    locationMutation(_, { zipCode, ipAddress, timeZone }, context) {
      const user = context.requireUser();
      const { id, householdId } = user;
      noteTimeZone(user, timeZone);
      if (ipAddress && isIP(ipAddress)) changeUser(id, { ipAddress });
      if (zipCode == null) return;
      const place = placeOf(zipCode);
      // The application asks for the ZIP code again when it reads exactly this sentence.
      if (!place) return refused(ANSWERS.unknownZipCode);
      // All members of a household shop in the same area.
      run`UPDATE users SET zipCode = ${place.zip} WHERE householdId = ${householdId}`;
      changed(householdId, 'household');
      changed(householdId, 'carts');
      changed(householdId, 'stores');
    },
    saveUserDeliveryAddress(_, { addressId, ...address }, context) {
      const { id: userId } = context.requireUser();
      if (!addressId) {
        addRow('deliveryAddresses', { userId, ...address });
        return;
      }
      const own = one`
        SELECT 1 FROM deliveryAddresses WHERE id = ${addressId} AND userId = ${userId}`;
      if (!own) return notOk('This address no longer exists');
      changeRow('deliveryAddresses', Number(addressId), address);
    },
  },
});
