import { newId } from '../core/changes/newIds';
import { client } from '../core/graphql/client';
import { graphql, type ResultOf } from '../core/graphql/graphql';
import { knownRecords } from '../core/graphql/knownRecords';
import { PANTRY_OVERVIEW, type PantryPurchaseEdge } from './catalog/purchasesCatalog';
import { pantryCategoryFor } from './categoryTables';

const newPurchaseProductGQL = graphql(`
  fragment newPurchaseProduct on ProductNode {
    id
    productName
    largeImageFile
    brand
    default
    averageRating
    numberOfReviews
    averagePricePerServing
    category {
      id
      name
      canExpire
      parent {
        id
        name
      }
    }
    coreIngredient {
      id
      name
    }
  }
`);

type Product = ResultOf<typeof newPurchaseProductGQL>;

/** A purchase that the pantry doesn't list yet. */
export type AddedPurchase = PantryPurchaseEdge['node'] & {
  product: Product;
  /** The ids of the pantry categories that will list it. */
  listedIn: readonly string[];
  /** The pantry contains the product already, and lists both purchases. */
  boughtAgain?: boolean;
};

/** The device may know no more than the id, and the name of the food. */
export type ProductToAdd = { id: string; productName?: string | null };

function asAdded(product: Product): AddedPurchase {
  const { category } = product;
  const filedUnder = pantryCategoryFor((category?.parent ?? category)?.name);
  const names = ['Recently Added', 'All', filedUnder ?? 'Uncategorized'];
  const known = client.readQuery(PANTRY_OVERVIEW)?.householdPantryCategories.edges ?? [];
  const listing = known.filter(({ node }) => node.isDefault && names.includes(node.name));
  const purchase = {
    __typename: 'PurchaseNode',
    id: newId(),
    status: 'IN_STOCK' as const,
    availableQuantity: 1,
    recordedAt: new Date().toISOString(),
    purchaseDate: null,
    consumedAt: null,
    expirationDate: null,
    expirationWarning: null,
    frozen: false,
    product,
    pantrycategorySet: {
      edges: listing
        .filter(({ node }) => node.name === filedUnder)
        .map(({ node: { id, name } }) => ({
          node: { __typename: 'PantryCategoryNode', id, name },
        })),
    },
    listedIn: listing.map(({ node }) => node.id),
  };
  return purchase;
}

/** Returns purchases of these products, as the pantry shows them until they are stored. */
export function newPurchases(products: readonly ProductToAdd[]) {
  const ids = products.map(({ id }) => id);
  return knownRecords('ProductNode', ids, newPurchaseProductGQL).map((known, index) =>
    asAdded({ ...known, productName: known.productName ?? products[index].productName }),
  );
}
