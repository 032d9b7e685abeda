import { StyleSheet, Text, View } from 'react-native';
import { CollapsibleContent } from '../../components/lists/CollapsibleContent';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXTS } from '../../core/theme/texts';
import type { StoreConnectionNode } from '../../retailers/catalog/storeConnectionsCatalog';
import {
  isOfHousemate,
  isOwnStoreConnecton,
  ownerOf,
  shownStatusOf,
} from '../../retailers/connectionStatus';
import { useBadgeConnections } from '../pantryBadges';
import { StoreBadge } from './StoreBadge';

const CONNECTING = ['Checking', 'Unknown', 'Verified'];
const BROKEN = ['Invalid', 'Exception', 'Error', 'Captcha Error', 'Waiting'];

function textsFor(connection: StoreConnectionNode) {
  const { id, store } = connection;
  const status = shownStatusOf(connection);
  if (store.imapiBroken) return ['Temporary outage', 'We’re working to fix the connection'];
  if (status === 'Verified') return ['Importing recent purchases', 'Store connected successfully'];
  if (status === 'Not Connected') {
    return ['Device not connected', 'Reconnect on this device to continue importing'];
  }
  if (CONNECTING.includes(status ?? '')) {
    return ['Connecting to store', `Establishing connection with ${store.name}`];
  }
  const whatHelps = isOwnStoreConnecton(id)
    ? 'Please try updating your login details'
    : `${ownerOf(connection)} has to sign in again`;
  return ['Error connecting to store', whatHelps];
}

function open(connection: StoreConnectionNode) {
  const { id, store, storeLocation } = connection;
  const status = shownStatusOf(connection) ?? '';
  if (CONNECTING.includes(status) || !isOwnStoreConnecton(id)) {
    NavigationService.navigate('StoreDetailsContainer', { storeConnectionId: id });
    return;
  }
  NavigationService.navigate('ConnectStoreContainer', {
    store,
    storeConnectionId: id,
    storeLocation: storeLocation ?? undefined,
    hideTabNav: true,
    updatingCredentials: BROKEN.includes(status) || undefined,
  });
}

/** Shows store connections that have a problem, or that haven't imported anything yet. */
export function StoreConnectionStatusBadge() {
  const listed = useBadgeConnections().filter(connection => {
    const status = shownStatusOf(connection);
    const isWorking =
      CONNECTING.includes(status ?? '') && connection.invoiceInfoPastMonth?.hasImportedInvoices;
    return status && !isWorking && !isOfHousemate(connection);
  });
  if (listed.length === 0) return null;
  return (
    <CollapsibleContent
      expanded
      renderContent={() => (
        <View>
          <Text style={styles.text}>
            We’ll populate your pantry with recent purchases once your stores are connected
          </Text>
          {listed.map(connection => {
            const [title, subtitle] = textsFor(connection);
            return (
              <StoreBadge
                key={connection.id}
                onPress={() => open(connection)}
                store={connection.store}
                subtitle={subtitle}
                title={title}
              />
            );
          })}
        </View>
      )}
      title="Store Connections"
      titleStyle={styles.title}
    />
  );
}
StoreConnectionStatusBadge.displayName = 'StoreConnectionStatusBadge';

const styles = StyleSheet.create({
  title: { ...TEXTS.section, marginLeft: 5 },
  text: { ...TEXTS.note, marginBottom: 12, paddingHorizontal: 20 },
});
