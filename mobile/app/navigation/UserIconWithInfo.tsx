import type { ComponentProps } from 'react';
import { UserIcon } from '../components/pictures/UserIcon';
import { useStoreConnections } from '../retailers/catalog/useStoreConnections';
import { isOwnStoreConnecton } from '../retailers/connectionStatus';

type Props = Pick<ComponentProps<typeof UserIcon>, 'focused' | 'style'>;

/** The signed-in user's picture, with a mark when a store connection needs attention. */
export function UserIconWithInfo(props: Props) {
  const { usersStoreConnections, ...query } = useStoreConnections('cache-only');
  const edges = (usersStoreConnections?.edges ?? []).filter(({ node }) =>
    isOwnStoreConnecton(node.id),
  );
  return (
    <UserIcon
      {...props}
      storeConnectionsError
      usersStoreConnectionsQuery={{ ...query, usersStoreConnections: { edges } }}
    />
  );
}
