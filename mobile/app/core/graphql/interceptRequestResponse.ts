import type { ApolloLink } from '@apollo/client';
import {
  type CoreIngredientConnection,
  updatedHouseholdCoreIngredients,
} from '../actions/pantryActions';
import { type CartEdge, updatedShoppingCarts } from '../actions/shoppingActions';
import { logError } from '../logging/log';
import { getToken, saveToken } from '../storage/records';
import { appStore } from '../store/appStore';

type Answer = {
  householdPurchasesForAllCoreIngredients?: CoreIngredientConnection;
  shoppingCarts?: { edges: CartEdge[] };
  shoppingCart?: NonNullable<CartEdge>['node'];
  me?: { token?: string | null } | null;
};

/** Every read of the user hands out a fresh token; it must not outlive the session that asked. */
async function keepFreshToken(operation: ApolloLink.Operation, token: string) {
  if (operation.getContext().token === (await getToken())) await saveToken(token);
}

/** Mirrors what a few answers say into the store. */
export function interceptRequestResponse(
  operation: ApolloLink.Operation,
  { data }: ApolloLink.Result,
) {
  const answer: Answer = data ?? {};
  switch (operation.operationName) {
    case 'householdPurchasesForAllCoreIngredientsQuery': {
      const { householdPurchasesForAllCoreIngredients } = answer;
      if (householdPurchasesForAllCoreIngredients) {
        appStore.dispatch(
          updatedHouseholdCoreIngredients({ householdPurchasesForAllCoreIngredients }),
        );
      }
      break;
    }
    case 'shoppingCartsQuery':
      if (answer.shoppingCarts) {
        appStore.dispatch(updatedShoppingCarts({ shoppingCarts: answer.shoppingCarts.edges }));
      }
      break;
    case 'shoppingCartQuery':
      if (answer.shoppingCart) {
        appStore.dispatch(updatedShoppingCarts({ shoppingCarts: [{ node: answer.shoppingCart }] }));
      }
      break;
    case 'User':
      if (answer.me?.token) keepFreshToken(operation, answer.me.token).catch(logError);
      break;
  }
}
