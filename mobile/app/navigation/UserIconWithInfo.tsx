import type { ComponentProps } from 'react';
import { UserIcon } from '../components/common/UserIcon';
import {
  type WithStoreConnectionsQuery,
  withStoreConnectionsCacheOnly,
} from '../retailers/catalog/withStoreConnections';

type Props = WithStoreConnectionsQuery & Pick<ComponentProps<typeof UserIcon>, 'focused' | 'style'>;

/** The signed-in user's picture, with a mark while a store connection needs attention. */
export const UserIconWithInfo = withStoreConnectionsCacheOnly((props: Props) => (
  <UserIcon {...props} storeConnectionsError />
));
