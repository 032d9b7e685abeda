import type { Maybe } from '../core/utils/maybe';

/** A pantry category that contains a purchase. */
export type CategoryEdge = { node: { id: string; name: string } };

/** The fields of a purchase that rows and sheets read, whichever query returned it. */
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

/** A purchase that the back end has stored. */
export type StoredPurchase = PurchaseRecord & { id: string };

export type PurchaseEdge = { node: PurchaseRecord };

/** The back end returns "IN_STOCK", but expects "In Stock". */
export const isInStock = ({ status }: PurchaseRecord) => status?.toUpperCase() === 'IN_STOCK';
export const isConsumed = ({ status }: PurchaseRecord) => status?.toUpperCase() === 'CONSUMED';

/** The fields of a purchase after it was removed from the pantry. */
export const USED_UP = { status: 'CONSUMED', availableQuantity: 0 } as const;
