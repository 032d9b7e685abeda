import { useSend } from '../../core/graphql/useSend';
import { SAVE_BLINK_RECEIPT_MUTATION } from './receiptsCatalog';

/** Hands over the uploaded photos of one receipt, in their order. */
export const useSaveReceipt = () => useSend(SAVE_BLINK_RECEIPT_MUTATION);
