import type { Maybe } from '../core/utils/maybe';

/** A category under which a purchase is filed. */
export type CategoryEdge = { node: { id: string; name: string } };

/** What rows and sheets read of a purchase, whichever list it comes from. */
export type PurchaseRecord = {
  id?: string;
  status?: Maybe<string>;
  availableQuantity?: Maybe<number>;
  purchaseDate?: Maybe<string>;
  recordedAt?: Maybe<string>;
  consumedAt?: Maybe<string>;
  expirationDate?: Maybe<string>;
  expirationWarning?: Maybe<string>;
  frozen?: Maybe<boolean>;
  product?: Maybe<{
    id: string;
    productName?: Maybe<string>;
    largeImageFile?: Maybe<string>;
    default?: Maybe<boolean>;
    averageRating?: Maybe<number>;
    numberOfReviews?: Maybe<number>;
  }>;
  pantrycategorySet?: Maybe<{ edges: readonly CategoryEdge[] }>;
};

/** One that the back end has answered. */
export type StoredPurchase = PurchaseRecord & { id: string };

export type PurchaseEdge = { node: PurchaseRecord };

/** Statuses are answered as "IN_STOCK" and sent as "In Stock". */
export const isInStock = ({ status }: PurchaseRecord) => status?.toUpperCase() === 'IN_STOCK';
export const isConsumed = ({ status }: PurchaseRecord) => status?.toUpperCase() === 'CONSUMED';

/** What a removal makes of a purchase. */
export const USED_UP = { status: 'CONSUMED', availableQuantity: 0 } as const;
