import { useState } from 'react';
import { ScrollView, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { SimpleHeader } from '../../components/common/SimpleHeader';
import { ThemeSwitch } from '../../components/common/ThemeSwitch';
import { send } from '../../core/graphql/send';
import { logError } from '../../core/logging/log';
import { NavigationService } from '../../core/navigation/navigationService';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { saveInOrder } from '../../core/session/savesInOrder';
import { openSheet } from '../../core/sheets';
import { CONTROL_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { writtenPlace } from '../../core/utils/writtenPlace';
import {
  DELETE_STORE_CONNECTION_MUTATION,
  type StoreConnectionNode,
  UPDATE_STORE_CONNECTION_PREFERENCES_MUTATION,
} from '../../retailers/catalog/storeConnectionsCatalog';
import { forgetRetailerAccount } from '../../retailers/retailerSessions';
import { DeleteStoreConnectionModal } from '../components/DeleteStoreConnectionModal';
import { DetailRow } from '../components/DetailRow';
import { WhenConnected } from '../components/WhenConnected';

const IMPORTS = [
  { label: 'All purchases', downloadPreference: 'ALL' },
  { label: 'Only food', downloadPreference: 'FOOD' },
  { label: 'Manually review receipts', downloadPreference: 'MANUAL' },
];

type Preferences = { visibilityPreference?: boolean; downloadPreference?: string | null };

type ImportSettingsProps = { chosen?: string | null; onChoose: (preference: string) => void };

/** Lets the user choose which of the store's purchases are imported. */
const ImportSettings = ({ chosen, onChoose }: ImportSettingsProps) => (
  <View accessibilityRole="radiogroup" style={styles.imports}>
    <Text accessibilityRole="header" style={styles.title}>
      Import settings
    </Text>
    {IMPORTS.map(({ label, downloadPreference }) => {
      const isChosen = downloadPreference === chosen;
      return (
        <TouchableOpacity
          accessibilityRole="radio"
          aria-checked={isChosen}
          key={label}
          onPress={() => onChoose(downloadPreference)}
          style={styles.option}
        >
          <View style={[styles.circle, isChosen && styles.chosen]}>
            {isChosen && <View style={styles.dot} />}
          </View>
          <Text style={styles.label}>{label}</Text>
        </TouchableOpacity>
      );
    })}
  </View>
);

type Screen = ScreenProps<'StoreSettingsContainer'>;

function StoreSettings({
  navigation,
  route,
  connection,
}: Screen & { connection: StoreConnectionNode }) {
  // Shown until the change is saved or has failed; after that the stored settings are shown.
  const [chosen, setChosen] = useState<Preferences>({});
  const { id: storeConnectionId, store, storeLocation, username, connectionId } = connection;
  const preferences = {
    visibilityPreference: connection.visibilityPreference ?? true,
    downloadPreference: connection.downloadPreference,
    ...chosen,
  };

  async function change(preference: Preferences) {
    const all = { ...preferences, ...preference };
    setChosen(all);
    await saveInOrder([`store connection ${storeConnectionId}`], () =>
      send(
        UPDATE_STORE_CONNECTION_PREFERENCES_MUTATION,
        { connectionId: storeConnectionId, ...all },
        answer => answer.storeConnection,
      ),
    );
    setChosen(newest => (newest === all ? {} : newest));
  }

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

  const held = {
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
            navigation.navigate('ConnectStoreContainer', { ...held, updatingCredentials: true })
          }
          subtitle={username ?? undefined}
          title="Update Account Details"
        />
        {storeLocation && (
          <DetailRow
            onPress={() =>
              navigation.navigate('StoreLocationListContainer', { ...held, skipConnecting: true })
            }
            subtitle={writtenPlace(storeLocation)}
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

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  imports: { gap: 4, paddingHorizontal: 20, paddingVertical: 16 },
  title: { ...TEXTS.name, marginBottom: 6 },
  option: { alignItems: 'center', flexDirection: 'row', gap: 12, minHeight: 44 },
  circle: {
    alignItems: 'center',
    borderColor: CONTROL_GRAY,
    borderRadius: 11,
    borderWidth: 2,
    height: 22,
    justifyContent: 'center',
    width: 22,
  },
  chosen: { borderColor: THEME_GREEN },
  dot: { backgroundColor: THEME_GREEN, borderRadius: 6, height: 12, width: 12 },
  label: TEXTS.text,
});
