import { useStoreConnections } from '../retailers/catalog/withStoreConnections';

/** One of the household's store connections; undefined until it is loaded. */
export function useStoreConnection(storeConnectionId: string) {
  const { usersStoreConnections } = useStoreConnections();
  return usersStoreConnections?.edges.find(({ node }) => node.id === storeConnectionId)?.node;
}

type Place = {
  address?: string | null;
  city?: string | null;
  state?: string | null;
  zipCode?: string | null;
};

export const writtenPlace = ({ address, city, state, zipCode }: Place) =>
  `${address}\n${city}, ${state} ${zipCode}`;
