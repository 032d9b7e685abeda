import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Explanation } from '../../components/common/Explanation';
import { SimpleHeader } from '../../components/common/SimpleHeader';
import { useWhen } from '../../components/common/useWhen';
import { WhenKnown } from '../../components/common/WhenKnown';
import { logError } from '../../core/logging/log';
import type { StoreConnectionNode } from '../../retailers/catalog/storeConnectionsCatalog';
import { useStoreConnections } from '../../retailers/catalog/useStoreConnections';

type Props = { id: string; children: (connection: StoreConnectionNode) => ReactNode };

/**
 * Renders one of the household's store connections. Another member may have deleted it in the
 * meantime.
 */
export function WhenConnected({ id, children }: Props) {
  const { usersStoreConnections, error, refetch } = useStoreConnections();
  const [isUpToDate, setIsUpToDate] = useState(false);
  const connection = usersStoreConnections?.edges.find(({ node }) => node.id === id)?.node;
  const isMissing = !!usersStoreConnections && !connection;

  // The cached list may be older than the connection, so it is read again first.
  const readAgain = () => refetch().then(() => setIsUpToDate(true), logError);
  useWhen(isMissing, readAgain);

  if (connection) return children(connection);
  return (
    <View style={styles.screen}>
      <SimpleHeader />
      {isMissing && isUpToDate ? (
        <Explanation style={styles.deleted}>This store isn’t connected any more.</Explanation>
      ) : (
        <WhenKnown query={{ data: undefined, error, refetch: readAgain }}>{() => null}</WhenKnown>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  deleted: { alignSelf: 'center', padding: 40 },
});
