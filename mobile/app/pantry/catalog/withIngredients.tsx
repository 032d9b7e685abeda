import { useQuery } from '@apollo/client/react';
import type { ComponentType } from 'react';
import { useSend } from '../../core/graphql/useSend';
import { USER_QUERY } from '../../core/user/userCatalog';
import {
  ADD_DISLIKED_INGREDIENTS_MUTATION,
  HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY,
  LEAVE_HOUSEHOLD_MUTATION,
  QUERY_CORE_INGREDIENTS,
  QUERY_CORE_INGREDIENTS_WITH_CATEGORY,
  SET_PREFERRED_PRODUCT_MUTATION,
  USER_DISLIKED_INGREDIENTS_INGREDIENTS_QUERY,
} from './ingredientsCatalog';

const useHouseholdCoreIngredients = () =>
  useQuery(HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY);

export type WithHouseholdCoreIngredients = {
  householdPurchasesForAllCoreIngredientsQuery: ReturnType<typeof useHouseholdCoreIngredients>;
};

export function withHouseholdPurchasesForAllCoreIngredients<
  Props extends WithHouseholdCoreIngredients,
>(Screen: ComponentType<Props>) {
  return function HouseholdCoreIngredientsData(
    props: Omit<Props, keyof WithHouseholdCoreIngredients>,
  ) {
    return (
      <Screen
        {...(props as Props)}
        householdPurchasesForAllCoreIngredientsQuery={useHouseholdCoreIngredients()}
      />
    );
  };
}

const useSetPreferredProduct = () =>
  useSend(SET_PREFERRED_PRODUCT_MUTATION, () => [
    { query: HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY },
  ]);

export type WithSetPreferredProduct = {
  setPreferredProductMutation: ReturnType<typeof useSetPreferredProduct>;
};

export function withSetPreferredProductMutation<Props extends WithSetPreferredProduct>(
  Screen: ComponentType<Props>,
) {
  return function SetPreferredProduct(props: Omit<Props, keyof WithSetPreferredProduct>) {
    return <Screen {...(props as Props)} setPreferredProductMutation={useSetPreferredProduct()} />;
  };
}

function useAllIngredients() {
  const { data, loading, error } = useQuery(QUERY_CORE_INGREDIENTS);
  return { allIngredients: data?.allIngredients, loading, error };
}

export type WithAllIngredients = ReturnType<typeof useAllIngredients>;

export function withAllIngredients<Props extends WithAllIngredients>(Screen: ComponentType<Props>) {
  return function AllIngredientsData(props: Omit<Props, keyof WithAllIngredients>) {
    return <Screen {...(props as Props)} {...useAllIngredients()} />;
  };
}

function useAllIngredientsWithCategory() {
  const { data, loading, error } = useQuery(QUERY_CORE_INGREDIENTS_WITH_CATEGORY);
  return { allIngredients: data?.allIngredients, loading, error };
}

export type WithAllIngredientsWithCategory = ReturnType<typeof useAllIngredientsWithCategory>;

export function withAllIngredientsWithCategory<Props extends WithAllIngredientsWithCategory>(
  Screen: ComponentType<Props>,
) {
  return function AllIngredientsWithCategoryData(
    props: Omit<Props, keyof WithAllIngredientsWithCategory>,
  ) {
    return <Screen {...(props as Props)} {...useAllIngredientsWithCategory()} />;
  };
}

const useAddDislikedIngredients = () =>
  useSend(ADD_DISLIKED_INGREDIENTS_MUTATION, () => [
    { query: USER_DISLIKED_INGREDIENTS_INGREDIENTS_QUERY },
  ]);

export type WithAddDislikedIngredients = {
  addDislikedIngredientsMutation: ReturnType<typeof useAddDislikedIngredients>;
};

export function withAddDislikedIngredientsMutation<Props extends WithAddDislikedIngredients>(
  Screen: ComponentType<Props>,
) {
  return function AddDislikedIngredients(props: Omit<Props, keyof WithAddDislikedIngredients>) {
    return (
      <Screen {...(props as Props)} addDislikedIngredientsMutation={useAddDislikedIngredients()} />
    );
  };
}

function useLeaveHousehold() {
  const send = useSend(LEAVE_HOUSEHOLD_MUTATION, () => [{ query: USER_QUERY }]);
  return () => send({});
}

export type WithLeaveHousehold = { leaveHouseholdMutation: ReturnType<typeof useLeaveHousehold> };

export function withLeaveHouseholdMutation<Props extends WithLeaveHousehold>(
  Screen: ComponentType<Props>,
) {
  return function LeaveHousehold(props: Omit<Props, keyof WithLeaveHousehold>) {
    return <Screen {...(props as Props)} leaveHouseholdMutation={useLeaveHousehold()} />;
  };
}
