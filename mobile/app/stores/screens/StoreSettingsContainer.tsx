import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ThemeSwitch } from '../../components/buttons/ThemeSwitch';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { send } from '../../core/graphql/send';
import { logError } from '../../core/logging/log';
import { NavigationService } from '../../core/navigation/navigationService';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { saveInOrder } from '../../core/session/savesInOrder';
import { openSheet } from '../../core/sheets';
import { ToastService } from '../../core/toast/toastService';
import { formatAddress } from '../../core/utils/formatAddress';
import {
  DELETE_STORE_CONNECTION_MUTATION,
  type StoreConnectionNode,
  UPDATE_STORE_CONNECTION_PREFERENCES_MUTATION,
} from '../../retailers/catalog/storeConnectionsCatalog';
import { forgetRetailerAccount } from '../../retailers/retailerSessions';
import { DeleteStoreConnectionModal } from '../components/DeleteStoreConnectionModal';
import { DetailRow } from '../components/DetailRow';
import { ImportSettings } from '../components/ImportSettings';
import { WhenConnected } from '../components/WhenConnected';

type Preferences = { visibilityPreference?: boolean; downloadPreference?: string | null };

/** What the connection imports and who sees it. A change is shown at once. */
function usePreferences(connection: StoreConnectionNode) {
  // Shown until the change is saved or has failed; after that the stored settings are shown.
  const [chosen, setChosen] = useState<Preferences>({});
  const preferences = {
    visibilityPreference: connection.visibilityPreference ?? true,
    downloadPreference: connection.downloadPreference,
    ...chosen,
  };

  async function change(preference: Preferences) {
    const all = { ...preferences, ...preference };
    setChosen(all);
    await saveInOrder([`store connection ${connection.id}`], () =>
      send(
        UPDATE_STORE_CONNECTION_PREFERENCES_MUTATION,
        { connectionId: connection.id, ...all },
        answer => answer.storeConnection,
      ),
    );
    setChosen(newest => (newest === all ? {} : newest));
  }

  return { preferences, change };
}

type Screen = ScreenProps<'StoreSettingsContainer'>;

function StoreSettings({
  navigation,
  route,
  connection,
}: Screen & { connection: StoreConnectionNode }) {
  const { id: storeConnectionId, store, storeLocation, username, connectionId } = connection;
  const { preferences, change } = usePreferences(connection);

  async function onDelete({ deviceUuid }: { deviceUuid?: string }) {
    const isDeleted = await send(
      DELETE_STORE_CONNECTION_MUTATION,
      { id: storeConnectionId, connectionId, deviceUuid },
      ({ message }) => message === 'Connection deleted',
    );
    if (!isDeleted) return;
    forgetRetailerAccount(store).catch(logError);
    ToastService.showToast('Store connection was deleted');
    if (!isScreenOpen(route)) return;
    // Goes back twice, because the screen below shows the details of the deleted connection.
    NavigationService.goBack();
    NavigationService.goBack();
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
        <DetailRow
          onPress={() =>
            navigation.navigate('ConnectStoreContainer', { ...params, updatingCredentials: true })
          }
          subtitle={username ?? undefined}
          title="Update Account Details"
        />
        {storeLocation && (
          <DetailRow
            onPress={() =>
              navigation.navigate('StoreLocationListContainer', { ...params, skipConnecting: true })
            }
            subtitle={formatAddress(storeLocation)}
            title="Store Location"
          />
        )}
        <DetailRow title="Share with household">
          <ThemeSwitch
            name="Share with household"
            onValueChange={visibilityPreference => change({ visibilityPreference })}
            value={preferences.visibilityPreference}
          />
        </DetailRow>
        <ImportSettings
          chosen={preferences.downloadPreference}
          onChoose={downloadPreference => change({ downloadPreference })}
        />
        <DetailRow
          onPress={() =>
            navigation.navigate('RemoveStorePurchasesContainer', { storeConnection: connection })
          }
          title="Remove all purchases from pantry"
        />
        <DetailRow
          onPress={() =>
            openSheet(<DeleteStoreConnectionModal onContinue={onDelete} storeName={store.name} />)
          }
          title="Delete store connection"
          warns
        />
      </ScrollView>
    </View>
  );
}

/** The settings of a store connection: what it imports, who sees it, and its deletion. */
export default function StoreSettingsContainer(screen: Screen) {
  return (
    <WhenConnected id={screen.route.params.storeConnectionId}>
      {connection => <StoreSettings {...screen} connection={connection} />}
    </WhenConnected>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
