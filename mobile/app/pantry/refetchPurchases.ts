import { client } from '../core/data/client';
import { invalidateAnswers, noteWholeChange, sendChanges } from '../core/data/connection';
import { logError } from '../core/logging/log';
import { PURCHASES_BY_IDS_QUERY } from '../products/catalog/productPurchasesCatalog';
import { PURCHASE_FRAGMENT } from '../products/catalog/purchaseFields';

/**
 * Reads purchases again that somebody has changed, so that all screens that show them update. If
 * that fails, the screens read their lists again.
 */
export async function refetchPurchases(ids: string[]) {
  noteWholeChange('pantry');
  try {
    // The answer to an own change that is still on its way may already be outdated.
    await sendChanges();
    const { data } = await client.query({
      query: PURCHASES_BY_IDS_QUERY,
      variables: { ids },
      fetchPolicy: 'no-cache',
    });
    for (const { node } of data?.purchases.edges ?? []) {
      client.writeFragment({ fragment: PURCHASE_FRAGMENT, data: node });
    }
  } catch (error) {
    logError(error);
    invalidateAnswers();
  }
}
