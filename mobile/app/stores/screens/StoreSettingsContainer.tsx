import { ScrollView, StyleSheet, View } from 'react-native';
import { ThemeSwitch } from '../../components/buttons/ThemeSwitch';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useOnMount } from '../../components/hooks/useOnMount';
import { change } from '../../core/data/change';
import { NavigationService } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { openSheet } from '../../core/sheets';
import { formatAddress } from '../../core/utils/formatAddress';
import type { StoreConnectionNode } from '../../retailers/catalog/storeConnectionsCatalog';
import {
  connectionTo,
  isOfHousemate,
  isOwnStoreConnecton,
  knownConnections,
  ownerOf,
} from '../../retailers/connectionStatus';
import {
  type ConnectionSettings,
  DELETED_CONNECTION,
  STORE_SETTINGS,
} from '../changeStoreSettings';
import { DeleteStoreConnectionModal } from '../components/DeleteStoreConnectionModal';
import { DetailRow } from '../components/DetailRow';
import { ImportSettings } from '../components/ImportSettings';
import { WhenConnected } from '../components/WhenConnected';

type Screen = ScreenProps<'StoreSettingsContainer'>;

function StoreSettings({ navigation, connection }: Screen & { connection: StoreConnectionNode }) {
  const { id: storeConnectionId, store, storeLocation, username, connectionId } = connection;
  const isOwner = isOwnStoreConnecton(storeConnectionId);
  // Returns the user's own account first.
  const account = connectionTo(knownConnections() ?? [], store.id)?.node ?? connection;
  const choose = (settings: ConnectionSettings['settings']) =>
    change(STORE_SETTINGS, { connectionId: connection.id, settings });

  function onDelete(isOnlyHere: boolean) {
    // Goes back twice, because the screen below shows the details of the deleted connection.
    NavigationService.goBack();
    NavigationService.goBack();
    change(DELETED_CONNECTION, { id: storeConnectionId, connectionId, store, isOnlyHere });
  }

  const params = {
    store,
    storeConnectionId,
    storeLocation: storeLocation ?? undefined,
    hideTabNav: true,
  };
  return (
    <View style={styles.screen}>
      <SimpleHeader title={`${store.name} Settings`} />
      <ScrollView>
        {isOwner ? (
          <DetailRow
            onPress={() =>
              navigation.navigate('ConnectStoreContainer', { ...params, updatingCredentials: true })
            }
            subtitle={username ?? undefined}
            title="Update Account Details"
          />
        ) : (
          <>
            <DetailRow
              subtitle={username ?? undefined}
              title={`${ownerOf(connection)}’s account`}
            />
            {!isOwnStoreConnecton(account.id) && (
              <DetailRow
                onPress={() =>
                  navigation.navigate('ConnectStoreContainer', { store, hideTabNav: true })
                }
                title="Connect your own account"
              />
            )}
          </>
        )}
        {storeLocation && (
          <DetailRow
            onPress={() =>
              navigation.navigate('StoreLocationListContainer', { ...params, skipConnecting: true })
            }
            subtitle={formatAddress(storeLocation)}
            title="Store Location"
          />
        )}
        {isOwner && (
          <DetailRow title="Share with household">
            <ThemeSwitch
              name="Share with household"
              onValueChange={visibilityPreference => choose({ visibilityPreference })}
              value={connection.visibilityPreference ?? true}
            />
          </DetailRow>
        )}
        <ImportSettings
          chosen={connection.downloadPreference}
          onChoose={downloadPreference => choose({ downloadPreference })}
        />
        <DetailRow
          onPress={() =>
            navigation.navigate('RemoveStorePurchasesContainer', { storeConnection: connection })
          }
          title="Remove all purchases from pantry"
        />
        <DetailRow
          onPress={() =>
            openSheet(
              <DeleteStoreConnectionModal
                isOwner={isOwner}
                onContinue={onDelete}
                storeName={store.name}
              />,
            )
          }
          title="Delete store connection"
          warns
        />
      </ScrollView>
    </View>
  );
}

/**
 * Only the housemate who has signed in can change these settings. Receipts lead here all the same.
 */
function DetailsInstead({ navigation, route }: Screen) {
  useOnMount(() => navigation.replace('StoreDetailsContainer', route.params));
  return <View style={styles.screen} />;
}

/** The settings of a store connection: what it imports, who sees it, and its deletion. */
export default function StoreSettingsContainer(screen: Screen) {
  return (
    <WhenConnected id={screen.route.params.storeConnectionId}>
      {connection =>
        isOfHousemate(connection) ? (
          <DetailsInstead {...screen} />
        ) : (
          <StoreSettings {...screen} connection={connection} />
        )
      }
    </WhenConnected>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
