import { graphql, type VariablesOf } from '../data/graphql';

export const CREATE_REPORT = graphql(`
  mutation CreateReportMutation(
    $id: ID
    $reportType: String
    $problem: String
    $detail: String
    $recipeIngredientId: ID
    $productId: ID
    $purchaseId: ID
    $shoppingCartItemId: ID
  ) {
    createReportMutation(
      id: $id
      reportType: $reportType
      problem: $problem
      detail: $detail
      recipeIngredientId: $recipeIngredientId
      productId: $productId
      purchaseId: $purchaseId
      shoppingCartItemId: $shoppingCartItemId
    ) {
      message
      report {
        id
      }
    }
  }
`);

export type Report = VariablesOf<typeof CREATE_REPORT>;
