import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { SpinningRefresh } from '../../components/waiting/SpinningRefresh';
import { NavigationService } from '../../core/navigation/navigationService';
import type { RootState } from '../../core/store/state';
import {
  GREEN_GROUND,
  GREEN_TEXT,
  TEXT_SOFT,
  THEME_GREEN,
  WARNING_RED,
} from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { showFailure } from '../../core/toast/failures';
import dayjs from '../../core/utils/dayjs';
import { pluralize } from '../../core/utils/units';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import type { StoreConnectionNode } from '../../retailers/catalog/storeConnectionsCatalog';
import { isOwnStoreConnecton, isReadHere, shownStatusOf } from '../../retailers/connectionStatus';
import { updateStoreConnectionScrapeAtTask } from '../../retailers/connectionUpdates';
import { sendStoreWebviewInvoicesToServer } from '../../retailers/storeConnectionActions';
import {
  countMissingOrders,
  getStoreConnectionsState,
} from '../../retailers/storeConnectionsState';
import { DetailRow } from './DetailRow';

const TITLE = 'Connection Status';
const FAILURES: Record<string, string> = {
  Invalid: 'Invalid credentials',
  Error: 'Connection error',
  Exception: 'Connection error',
  // Only of a connection with a name and a password, which must be entered again.
  'Captcha Error': 'The store wants to see that you are a person',
};

const HAS_FAILED = ['Error', 'Captcha Error'];

function troubleOf({ scrapeStatus, store }: StoreConnectionNode, status: string, missing: number) {
  if (status === 'Waiting') return `${store.name} hasn’t answered yet. We’ll keep trying`;
  if (HAS_FAILED.includes(scrapeStatus ?? '')) {
    return 'We couldn’t read your orders just now and will try again';
  }
  return missing > 0 && `${pluralize(missing, 'order')} couldn’t be read yet. We’ll keep trying`;
}

/** Returns what the last check of the retailer's orders has found. */
function outcomeOf(connection: StoreConnectionNode, status: string, missingOrders: number) {
  const { lastScrapeAt } = connection;
  const lastChecked = lastScrapeAt && `Last checked ${dayjs(lastScrapeAt).fromNow()}`;
  const trouble = troubleOf(connection, status, missingOrders);
  return { trouble, subtitle: [trouble, lastChecked].filter(Boolean).join('\n') };
}

/** Looks for new orders: on this device, or in the back end. */
function useUpdate(connection: StoreConnectionNode) {
  const { id, store } = connection;
  const dispatch = useDispatch();
  const { updatingStoreConnectionsStatus } = useSelector(getStoreConnectionsState);
  const [isAsking, setIsAsking] = useState(false);
  const isUpdating = isReadHere(connection) ? !!updatingStoreConnectionsStatus[id] : isAsking;

  async function update() {
    triggerHapticFeedback();
    if (isReadHere(connection)) {
      dispatch(sendStoreWebviewInvoicesToServer({ store, storeConnectionId: id }));
      return;
    }
    setIsAsking(true);
    await updateStoreConnectionScrapeAtTask(id, showFailure);
    setIsAsking(false);
  }

  return { isUpdating, update };
}

type Props = {
  connection: StoreConnectionNode;
  /** Another member has signed in on another device, so only they can change the connection. */
  isReadOnly: boolean;
};

/** Shows the connection's status, with the action that it calls for. */
export function ConnectionStatusRow({ connection, isReadOnly }: Props) {
  const { id, store, storeLocation } = connection;
  const status = shownStatusOf(connection) ?? '';
  const missingOrders = useSelector((state: RootState) => countMissingOrders(state, id));
  const { isUpdating, update } = useUpdate(connection);
  const canSignIn = isOwnStoreConnecton(id);

  const signIn = (updatingCredentials?: true) =>
    NavigationService.navigate('ConnectStoreContainer', {
      store,
      storeConnectionId: id,
      storeLocation: storeLocation ?? undefined,
      hideTabNav: true,
      updatingCredentials,
    });

  if (store.imapiBroken) {
    return (
      <DetailRow
        subtitle={`There is a problem connecting to ${store.name}’s systems and we are working to resolve it.`}
        tint="grey"
        title={TITLE}
      />
    );
  }
  if (status in FAILURES) {
    if (!canSignIn) return null;
    return (
      <DetailRow onPress={() => signIn(true)} subtitle={FAILURES[status]} tint="red" title={TITLE}>
        <Text style={styles.update}>Update Login</Text>
      </DetailRow>
    );
  }
  if (status === 'Not Connected') {
    if (!canSignIn) return null;
    return (
      <DetailRow onPress={() => signIn()} subtitle="Not connected on this device" title={TITLE}>
        <Text style={styles.connect}>Connect</Text>
      </DetailRow>
    );
  }
  if (status === 'Checking' || status === 'Unknown') {
    return (
      <DetailRow
        subtitle="Establishing connection, you will be notified when there is an update."
        tint="yellow"
        title={TITLE}
      />
    );
  }
  const { trouble, subtitle } = outcomeOf(connection, status, missingOrders);
  return (
    <DetailRow
      hidesArrow
      onPress={isReadOnly ? undefined : update}
      subtitle={isUpdating ? 'Looking for new orders…' : subtitle}
      tint={trouble && !isUpdating ? 'yellow' : undefined}
      title={TITLE}
    >
      {!isReadOnly && (
        <View style={styles.pill}>
          <SpinningRefresh color={THEME_GREEN} key={String(isUpdating)} spinning={isUpdating} />
          <Text style={styles.pillText}>Update</Text>
        </View>
      )}
    </DetailRow>
  );
}

const styles = StyleSheet.create({
  update: { ...TEXTS.link, color: WARNING_RED },
  connect: { ...TEXTS.label, color: TEXT_SOFT },
  pill: {
    alignItems: 'center',
    backgroundColor: GREEN_GROUND,
    borderRadius: 20,
    flexDirection: 'row',
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: 7,
  },
  pillText: { color: GREEN_TEXT, fontFamily: 'Lato-Black', fontSize: 13 },
});
