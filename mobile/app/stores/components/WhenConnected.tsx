import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useWhen } from '../../components/hooks/useWhen';
import { Explanation } from '../../components/sheets/Explanation';
import { WhenKnown } from '../../components/waiting/WhenKnown';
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
