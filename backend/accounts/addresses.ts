import { wholeList } from '../core/connections.ts';
import { addRow, all, changeRow, given, one } from '../core/database.ts';
import { notOk, refused, success } from '../core/errors.ts';
import { defineResolvers } from '../core/resolvers.ts';
import { changeUser } from './accounts.ts';

type DeliveryAddress = {
  id: number;
  addressLine1: string;
  addressLine2: string;
  city: string;
  state: string;
  zipCode: string;
  instructions: string;
};

declare module '../core/resolvers.ts' {
  interface Rows {
    DeliveryAddressNode: DeliveryAddress;
  }
}

/** Where somebody is, and where their groceries go. */
export const addressResolvers = defineResolvers({
  Query: {
    location(_, __, context) {
      const { id } = context.requireUser();
      return one<{ id: number; zipCode: string }>(
        'SELECT id, zipCode FROM users WHERE id = ? AND zipCode NOT NULL',
        id,
      );
    },
    deliveryAddresses: (_, __, context) =>
      wholeList(
        all<DeliveryAddress>(
          'SELECT * FROM deliveryAddresses WHERE userId = ? ORDER BY id',
          context.requireUser().id,
        ),
      ),
  },
  DeliveryAddressNode: {
    zipCode: ({ zipCode }) => ({ id: zipCode, zipCode }),
  },
  Mutation: {
    locationMutation(_, { zipCode, ipAddress, timeZone }, context) {
      const { id } = context.requireUser();
      if (zipCode != null && !/^\d{5}$/.test(zipCode.trim())) {
        // On exactly this sentence the application asks for the code once more.
        return refused('ZIP code not found');
      }
      changeUser(id, given({ zipCode: zipCode?.trim(), ipAddress, timeZone }));
      return success;
    },
    saveUserDeliveryAddress(_, { addressId, ...address }, context) {
      const userId = context.requireUser().id;
      if (!addressId) {
        addRow('deliveryAddresses', { userId, ...address });
        return { ok: true };
      }
      const own = one(
        'SELECT 1 FROM deliveryAddresses WHERE id = ? AND userId = ?',
        addressId,
        userId,
      );
      if (!own) return notOk('This address no longer exists');
      changeRow('deliveryAddresses', Number(addressId), address);
      return { ok: true };
    },
  },
});
