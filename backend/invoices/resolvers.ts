import { userOf } from '../accounts/accounts.ts';
import { all, column, count } from '../core/database/database.ts';
import { joined, sql } from '../core/database/sql.ts';
import { connection } from '../core/graphql/connections.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { sortedConnection } from '../core/graphql/sortedConnection.ts';
import { notFound, refused } from '../core/refusals/errors.ts';
import type { Purchase } from '../pantry/tables.ts';
import { deleteUnusedProducts, productsMadeFor } from '../products/productsOfInvoice.ts';
import { changeStock } from '../products/stockChange.ts';
import { connectionById } from '../stores/connections.ts';
import { locationById } from '../stores/findLocations.ts';
import { storeById } from '../stores/stores.ts';
import {
  DATE_OF_INVOICE,
  deleteInvoice,
  invoiceOf,
  isLeftToHousemate,
  isUsed,
  markReviewed,
  pastMonthOfUser,
  seenBy,
} from './invoices.ts';
import { spendByCategory, spendByMonth, spendByStore } from './spending.ts';
import type { Invoice } from './tables.ts';

export const resolvers = defineResolvers({
  Query: {
    invoiceList(_, { storeId, storeConnectionId, ...page }, context) {
      const conditions = [seenBy(context.requireUser())];
      if (storeId != null) conditions.push(sql`storeId = ${Number(storeId)}`);
      if (storeConnectionId != null) {
        conditions.push(sql`storeConnectionId = ${Number(storeConnectionId)}`);
      }
      const found = sql`
        SELECT id, ${DATE_OF_INVOICE} AS sortKey FROM invoices
        WHERE ${joined(conditions, ' AND ')}`;
      return sortedConnection<Invoice>({ table: 'invoices', sql: found, descending: true }, page);
    },
    invoice: (_, { id }, context) => invoiceOf(context.requireUser(), id),
    invoicePurchases(_, { invoiceId }, context) {
      const invoice = invoiceOf(context.requireUser(), invoiceId);
      const purchases = invoice
        ? all<Purchase>`SELECT * FROM purchases WHERE invoiceId = ${invoice.id} ORDER BY id`
        : [];
      return connection(purchases);
    },
    invoiceInfoPastMonth: (_, __, context) => pastMonthOfUser(context.requireUser()),
    invoiceSummary: (_, __, context) => spendByMonth(context.requireUser()),
    spendByStore: (_, { timeFilter }, context) => spendByStore(context.requireUser(), timeFilter),
    spendByProductCategory: (_, { timeFilter }, context) =>
      spendByCategory(context.requireUser(), timeFilter),
  },

  Mutation: {
    updateInvoice(_, { invoiceId, reviewed }, context) {
      markReviewed(context.requireUser(), [invoiceId ?? null], reviewed ?? true);
    },
    updateInvoices(_, { invoiceIds, reviewed }, context) {
      markReviewed(context.requireUser(), invoiceIds ?? [], reviewed ?? true);
    },
    deleteInvoice(_, { id, unlessUsed }, context) {
      const user = context.requireUser();
      const invoice = invoiceOf(user, id) ?? notFound('Invoice');
      if (unlessUsed && isLeftToHousemate(user, invoice)) {
        return refused('The receipt was kept, because a housemate is reviewing it.');
      }
      // Otherwise the order would never be imported again.
      if (unlessUsed && invoice.importSource === 'STORE') {
        return refused('The receipt was kept, because it also came from your store account.');
      }
      if (unlessUsed && isUsed(invoice)) {
        markReviewed(user, [String(invoice.id)], true);
        return refused('The receipt was kept, because its products are in your pantry.');
      }
      // The order of a discarded photo comes with the next import.
      const deleted = unlessUsed ? { ...invoice, orderId: null } : invoice;
      changeStock(user.householdId, () => {
        const made = productsMadeFor(
          column<number>`SELECT id FROM purchases WHERE invoiceId = ${invoice.id}`,
        );
        deleteInvoice(deleted);
        deleteUnusedProducts(made);
      });
    },
  },

  InvoiceNode: {
    itemCount: ({ id }) => count`FROM purchases WHERE invoiceId = ${id}`,
    productCount: ({ id }) =>
      count`FROM purchases WHERE invoiceId = ${id} AND productId IS NOT NULL`,
    pantryCount: ({ id }) => count`FROM purchases WHERE invoiceId = ${id} AND status = 'IN_STOCK'`,
    user: ({ userId }) => userOf(userId),
    store: ({ storeId }) => storeById(storeId),
    storeLocation: ({ storeLocationId }) => locationById(storeLocationId),
    storeConnection: ({ storeConnectionId }, _, context) =>
      connectionById(context.requireUser(), storeConnectionId),
  },
});
