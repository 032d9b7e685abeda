import type { ApolloLink } from '@apollo/client';
import { type CartEdge, updatedShoppingCarts } from '../../../actions/cartActions';
import {
  type CoreIngredientConnection,
  updatedHouseholdCoreIngredients,
} from '../../../actions/pantryActions';
import { appStore } from '../../../store/appStore';

type Answer = {
  householdPurchasesForAllCoreIngredients?: CoreIngredientConnection;
  shoppingCarts?: { edges: CartEdge[] };
  shoppingCart?: NonNullable<CartEdge>['node'];
};

/** Copies values from a few answers into the Redux store. */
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
    case 'shoppingCartsDetailsQuery':
      if (answer.shoppingCarts) {
        appStore.dispatch(updatedShoppingCarts({ shoppingCarts: answer.shoppingCarts.edges }));
      }
      break;
    case 'shoppingCartQuery':
      if (answer.shoppingCart) {
        appStore.dispatch(updatedShoppingCarts({ shoppingCarts: [{ node: answer.shoppingCart }] }));
      }
      break;
  }
}
