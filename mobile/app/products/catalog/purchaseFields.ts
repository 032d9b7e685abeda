import { graphql, type ResultOf } from '../../core/graphql/graphql';

/** The fields of a purchase that can change while it is on screen. */
export const PURCHASE_FRAGMENT = graphql(`
  fragment purchase on PurchaseNode {
    consumedAt
    status
    expirationDate
    expirationWarning
    frozen
    availableQuantity
  }
`);

export type PurchaseState = ResultOf<typeof PURCHASE_FRAGMENT>;

export const purchaseStateGQL = graphql(
  `
    fragment purchaseState on PurchaseNode {
      id
      purchaseDate
      recordedAt
      ...purchase
    }
  `,
  [PURCHASE_FRAGMENT],
);

export const purchaseCategoriesGQL = graphql(`
  fragment purchaseCategories on PurchaseNode {
    pantrycategorySet {
      edges {
        node {
          id
          name
        }
      }
    }
  }
`);
