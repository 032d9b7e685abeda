import { client } from '../core/data/client';
import dayjs from '../core/utils/dayjs';
import { getPurchaseExpirationStatusString } from '../core/utils/freshness';
import type { PurchaseRecord } from '../products/purchaseRecord';
import { PANTRY_OVERVIEW } from './catalog/purchasesCatalog';

type Listed = Pick<
  PurchaseRecord,
  'frozen' | 'expirationDate' | 'expirationWarning' | 'recordedAt' | 'pantrycategorySet'
>;

const isThisWeek = (time?: string) => dayjs(time).isAfter(dayjs().subtract(1, 'week'));

/** The built-in categories that fill themselves, as in the back end. */
const TAKES_IN: Readonly<Record<string, (purchase: Listed) => boolean>> = {
  'Expiring Soon': node =>
    ['warning', 'expired'].includes(getPurchaseExpirationStatusString({ node })),
  'Recently Added': ({ recordedAt }) => isThisWeek(recordedAt),
  Frozen: ({ frozen }) => !!frozen,
  Uncategorized: ({ pantrycategorySet }) => pantrycategorySet?.edges.length === 0,
  All: () => true,
};

/** Returns the ids of the pantry's categories that list a purchase which is in stock. */
export function categoriesListing(purchase: Listed): string[] {
  const filedUnder = new Set(purchase.pantrycategorySet?.edges.map(({ node }) => node.id));
  const categories = client.readQuery(PANTRY_OVERVIEW)?.householdPantryCategories.edges ?? [];
  return categories.flatMap(({ node: { id, name, isDefault } }) =>
    filedUnder.has(id) || (isDefault && TAKES_IN[name]?.(purchase)) ? id : [],
  );
}
