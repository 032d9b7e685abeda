import { storeWithAnswer } from '../core/changes/repeatedChanges.ts';
import { all, run } from '../core/database/database.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { notFound, refuse, refused } from '../core/refusals/errors.ts';
import { settings } from '../core/settings.ts';
import { noteSent } from '../shopping/sentItems.ts';
import {
  customerOf,
  type Quantities,
  readCart,
  tokenFor,
  writeCart,
} from '../standIns/customerCarts.ts';
import { isExpired, moodFor } from '../standIns/moods.ts';
import { siteName } from '../standIns/site.ts';
import { redeemCode } from '../stores/authorizations.ts';
import { customerFor, forgetCustomer, rememberCustomer } from '../stores/cartCustomers.ts';
import { asksForConsent } from '../stores/retailers.ts';
import { findStore } from '../stores/stores.ts';
import type { Store } from '../stores/tables.ts';
import { existingCart } from './carts.ts';
import { type Cart, inTheCart } from './tables.ts';

/** The application asks the user to sign in at the retailer again when it reads this message. */
const signInExpired = (store: Store) =>
  asksForConsent(store) ? 'Unauthorized' : 'Your session has expired';

/** Target's page gives its token in the form of a cookie. */
const customerWith = (token: string, store: Store) =>
  customerOf(siteName(store.name), token.replace(/^accessToken=|;$/g, ''));

/** Returns what the last transfer of this cart added to the customer's cart at the retailer. */
const sentBefore = (cart: Cart, customer: string): Quantities =>
  Object.fromEntries(
    all<{ offerId: string; quantity: number }>`
      SELECT offerId, quantity FROM sentOffers WHERE cartId = ${cart.id}
      AND customer = ${customer}`.map(({ offerId, quantity }) => [offerId, quantity]),
  );

/**
 * Returns the customer's cart without the products of the last transfer, so that sending them again
 * doesn't double them.
 */
function othersAtRetailer(cart: Cart, customer: string): Quantities {
  const sent = sentBefore(cart, customer);
  return Object.fromEntries(
    Object.entries(readCart(siteName(cart.store.name), customer))
      .map(([offerId, quantity]) => [offerId, quantity - (sent[offerId] ?? 0)] as const)
      .filter(([, quantity]) => quantity > 0),
  );
}

export const offerIdOf = (storeId: number, productId: number) => `${storeId}-${productId}`;

/** Sends the cart to the retailer, and returns the lines that the retailer has refused. */
function send(cart: Cart, customer: string, keepItems: boolean) {
  const lines = inTheCart(cart);
  // For accounts that begin with "soldout", the first product of a cart is sold out.
  const refusedLines = customer.startsWith('soldout') ? lines.slice(0, 1) : [];
  const quantities = keepItems ? othersAtRetailer(cart, customer) : {};
  const taken = lines.filter(line => !refusedLines.includes(line));
  run`DELETE FROM sentOffers WHERE cartId = ${cart.id} AND customer = ${customer}`;
  for (const { product, quantity } of taken) {
    const offerId = offerIdOf(cart.store.id, product.id);
    quantities[offerId] = (quantities[offerId] ?? 0) + quantity;
    run`
      INSERT INTO sentOffers (cartId, customer, offerId, quantity)
      VALUES (${cart.id}, ${customer}, ${offerId}, ${quantity})
      ON CONFLICT DO UPDATE SET quantity = quantity + excluded.quantity`;
  }
  writeCart(siteName(cart.store.name), customer, quantities);
  markTransferred(cart, taken);
  return refusedLines;
}

/** Notes what the retailer was sent, so that the pantry gets the same. */
export const markTransferred = (cart: Cart, lines = inTheCart(cart)) =>
  noteSent(
    cart.householdId,
    cart.storeId,
    lines.map(({ id, product, quantity, items }) => ({
      id,
      productId: product.id,
      packages: quantity,
      items,
    })),
  );

/**
 * Called when the cart has been bought: whatever is in the cart at the retailer later is the
 * customer's own.
 */
export const forgetOffers = (cart: Cart) => run('DELETE FROM sentOffers WHERE cartId = ?', cart.id);

export const transferResolvers = defineResolvers({
  Query: {
    async accessToken(_, { storeId, webToken }, context) {
      const user = context.requireUser();
      const store = findStore(storeId) ?? notFound('Store');
      if (!settings.retailerStandIns) return null;
      if (webToken && redeemCode(user.id, store.id, webToken)) {
        const authorized = await customerOf(siteName(store.name), webToken, 'code');
        if (authorized) rememberCustomer(user.id, store.id, authorized);
      }
      const customer = customerFor(user, store);
      return customer ? tokenFor(siteName(store.name), customer) : null;
    },
    async retailerCartItemsCount(_, { cartId, accessToken }, context) {
      const cart = existingCart(context.requireHousehold(), cartId);
      const customer = await customerWith(accessToken, cart.store);
      if (!customer) return refuse(signInExpired(cart.store));
      return Object.keys(othersAtRetailer(cart, customer)).length;
    },
  },
  Mutation: {
    async transferCart(_, { accessToken, cartId, keepItems }, context) {
      const { store } = existingCart(context.requireHousehold(), cartId);
      const customer = await customerWith(accessToken, store);
      const mood = moodFor(customer ?? '');
      if (!customer || isExpired(mood)) {
        forgetCustomer(context.requireUser().id, store.id);
        return refused(signInExpired(store));
      }
      if (mood === 'broken') return refuse('The retailer can’t receive carts at the moment');
      return storeWithAnswer(context, () => {
        const cart = existingCart(context.requireHousehold(), cartId);
        return { itemsNotTransferred: send(cart, customer, !!keepItems) };
      });
    },
  },
});
