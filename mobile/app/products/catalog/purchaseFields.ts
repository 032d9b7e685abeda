import { graphql, type ResultOf } from '../../core/data/graphql';
import { pantryProductGQL, productSummaryGQL } from './productFields';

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

/** What changes when the purchase is frozen, or taken out of the freezer. */
export const freezerDatesGQL = graphql(`
  fragment freezerDates on PurchaseNode {
    expirationDate
    expirationWarning
    datesOnceMoved {
      expirationDate
      expirationWarning
    }
  }
`);

/** What rows and sheets read of a purchase. */
export const purchaseRecordGQL = graphql(
  `
    fragment purchaseRecord on PurchaseNode {
      ...purchaseState
      ...purchaseCategories
      product {
        ...pantryProduct
        ...productSummary
      }
    }
  `,
  [purchaseStateGQL, purchaseCategoriesGQL, pantryProductGQL, productSummaryGQL],
);
