import type { ApolloCache, Reference } from '@apollo/client';
import { changeOfCache, defineConsequences, NEVER_SAVED } from '../core/data/change';
import { graphql } from '../core/data/graphql';
import { knownUser } from '../core/user/currentUser';
import type { AddedPurchase } from '../pantry/addedPurchases';
import { cacheIdOf } from '../pantry/catalog/cachedPurchases';
import { PURCHASE_FRAGMENT } from '../products/catalog/purchaseFields';
import { storeGQL } from '../retailers/catalog/storeFields';
import type { BoughtPurchase } from '../shoppingList/changes/boughtPurchases';
import { LIST_CHANGE } from '../shoppingList/changes/listChange';
import type { ListChangeOf } from '../shoppingList/changes/listChangeTypes';
import { INVOICE_PURCHASE_QUERY, INVOICE_QUERY } from './catalog/invoicesCatalog';

// What is moved from the shopping list into the pantry gets a receipt. This is how it looks until
// the back end has written it.

// Counts on receipts that exist, so it has to run before there is a new one.
import '../pantry/stockCounts';

/** The fields that only the list of receipts reads. */
const listedInvoiceGQL = graphql(`
  fragment listedInvoice on InvoiceNode {
    reviewed
    pantryCount
    user {
      id
    }
  }
`);

/** Only paper and orders tell these. */
const NOT_PRINTED = {
  price: null,
  unitPrice: null,
  unitType: null,
  harvestedName: null,
  suggestedIngredient: null,
};

/** Returns the lines as they are now: the user may have eaten or frozen some of it since. */
const linesOf = (cache: ApolloCache, purchases: readonly AddedPurchase[]) =>
  purchases.flatMap(purchase => {
    if (!purchase.product.productName) return [];
    const state = cache.readFragment({ id: cacheIdOf(purchase.id), fragment: PURCHASE_FRAGMENT });
    const purchasedQuantity = purchase.availableQuantity;
    return { ...NOT_PRINTED, ...purchase, purchasedQuantity, ...state };
  });

function addReceipt(
  cache: ApolloCache,
  { id, movedAt }: { id: string; movedAt: string },
  { storeId, purchases }: ListChangeOf<'buy'>,
) {
  const lines = linesOf(cache, purchases as readonly (AddedPurchase & BoughtPurchase)[]);
  if (lines.length === 0) return;
  const cacheId = `InvoiceNode:${id}`;
  const isKnown = cache.readFragment({ id: cacheId, fragment: listedInvoiceGQL });
  if (isKnown) return;
  const store =
    (storeId && cache.readFragment({ id: `StoreNode:${storeId}`, fragment: storeGQL })) || null;
  const invoice = {
    __typename: 'InvoiceNode',
    id,
    storeName: store?.name ?? 'Shopping List',
    total: null,
    tax: null,
    purchaseDate: movedAt,
    recordedAt: movedAt,
    itemCount: lines.length,
    importSource: 'SHOPPING_LIST',
    storeConnection: null,
    storeLocation: null,
    store,
  };
  cache.writeQuery({ query: INVOICE_QUERY, variables: { id }, data: { invoice } });
  const invoicePurchases = {
    __typename: 'PurchaseConnection',
    edges: lines.map(line => ({ node: { ...line, invoice } })),
  };
  const variables = { invoiceId: id };
  cache.writeQuery({ query: INVOICE_PURCHASE_QUERY, variables, data: { invoicePurchases } });
  cache.writeFragment({
    id: cacheId,
    fragment: listedInvoiceGQL,
    data: {
      reviewed: true,
      pantryCount: lines.filter(({ status }) => status === 'IN_STOCK').length,
      user: { id: knownUser()?.id ?? '' },
    },
  });
  cache.modify<{ invoiceList: { edges: readonly { node: Reference }[] } }>({
    fields: {
      invoiceList(known, { storeFieldName }) {
        const [, listedStoreId = storeId] = /"storeId":"(\w+)"/.exec(storeFieldName) ?? [];
        if (!('edges' in known) || listedStoreId !== storeId) return known;
        return { ...known, edges: [{ node: { __ref: cacheId } }, ...known.edges] };
      },
    },
  });
}

defineConsequences(changesOf =>
  changesOf(LIST_CHANGE).flatMap(made => {
    const receipt = made.kind === 'buy' && made.receipt;
    if (!receipt || receipt.id === NEVER_SAVED) return [];
    return changeOfCache(cache => addReceipt(cache, receipt, made));
  }),
);
