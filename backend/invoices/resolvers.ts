import { notYet } from '../core/notYet.ts';
import { defineResolvers } from '../core/resolvers.ts';

export const resolvers = defineResolvers({
  Query: notYet('invoiceList', 'invoicePurchases'),
  Mutation: notYet(
    'updateInvoice',
    'updateInvoices',
    'deleteInvoice',
    'getReceiptUploadUrlMutation',
    'saveBlinkReceiptMutation',
  ),
});
