import { notYet } from '../core/notYet.ts';
import { defineResolvers } from '../core/resolvers.ts';

export const resolvers = defineResolvers({
  Query: notYet('shoppingCarts', 'shoppingCartSwappableProducts', 'transferredSlItemsForCart'),
  Mutation: notYet(
    'editShoppingCartItem',
    'deleteShoppingCartItem',
    'addShoppingCartItem',
    'changeShoppingCartLocation',
    'addManualShoppingCartItem',
    'deleteManualShoppingCartItem',
    'swapShoppingCartItem',
    'swapShoppingCartMissingItem',
    'transferCart',
    'markCartAsTransferred',
    'checkoutCart',
    'checkoutCartManually',
  ),
});
