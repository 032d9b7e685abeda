import { ApolloProvider } from '@apollo/client/react';
import type { ReactElement } from 'react';
import { renderWithStore } from '../../components/common/testing';
import { client } from '../../core/graphql/client';
import { PURCHASE_FRAGMENT, type PurchaseState } from '../catalog/fieldSets';

const FRESH: PurchaseState = {
  status: 'IN_STOCK',
  availableQuantity: 1,
  frozen: false,
  consumedAt: null,
  expirationDate: null,
  expirationWarning: null,
};

/** A purchase that the cache knows as a list would have brought it. */
export function knownPurchase(id: string, state: Partial<PurchaseState> = {}) {
  const node = { __typename: 'PurchaseNode' as const, id, ...FRESH, ...state };
  client.cache.writeFragment({ fragment: PURCHASE_FRAGMENT, data: node });
  return { ...node, product: { id: `p${id}`, productName: 'Whole Milk' } };
}

export const renderWithData = (pieces: ReactElement) =>
  renderWithStore(<ApolloProvider client={client}>{pieces}</ApolloProvider>);
