import type { PushKind } from 'backend/schema/words';
import { eventChannel } from 'redux-saga';
import { all, call, fork, take } from 'typed-redux-saga';
import { LOGIN, UPDATE_NOTIFICATIONS_ENABLED } from '../../core/actions/actionTypes';
import {
  NOTIFICATIONS_ENABLED_MUTATION,
  OPEN_NOTIFICATION_MUTATION,
} from '../../core/analytics/usageCatalog';
import { readNow } from '../../core/data/read';
import { report } from '../../core/data/send';
import { logError, logger } from '../../core/logging/log';
import { NavigationService } from '../../core/navigation/navigationService';
import { duringSession } from '../../core/store/duringSession';
import { showFailure } from '../../core/toast/failures';
import { hasNotificationPermissions } from '../../core/utils/notificationPermissions';
import { openPlanAt } from '../../plans/planContainerRef';
import { notifications } from '../../platform/services/notifications';
import type { NotificationData } from '../../platform/services/notifications.types';
import { getImportedCollectionId } from '../../recipes/getImportedCollectionId';
import { openImportedRecipes } from '../../recipes/openImportedRecipes';
import { STORE_CONNECTIONS_QUERY } from '../../retailers/catalog/storeConnectionsCatalog';
import { closeOptionsSheet } from './closeOptionsSheet';
import { untilTabsOpen } from './untilTabsOpen';

async function askForStoreSignIn(connectionId: string) {
  const { usersStoreConnections } = await readNow(STORE_CONNECTIONS_QUERY);
  NavigationService.navigate('StoreListContainer');
  const edges = usersStoreConnections?.edges ?? [];
  const connection = edges.find(({ node }) => node.id === connectionId)?.node;
  if (!connection) return;
  const { id: storeConnectionId, credentialsStatus, store, storeLocation } = connection;
  NavigationService.navigate('ConnectStoreContainer', {
    store: { ...store, storeConnectionId, credentialsStatus },
    storeConnectionId,
    storeLocation: storeLocation ?? undefined,
    hideTabNav: true,
    updatingCredentials: true,
    autoFocus: true,
    updatingConnection: true,
  });
}

type Field = (name: string) => string | undefined;

/** What each kind of notification opens. */
const OPEN: Record<PushKind, (field: Field) => unknown> = {
  STORE_CONNECTION_CREDENTIALS(field) {
    const connectionId = field('connection_id');
    return connectionId && askForStoreSignIn(connectionId);
  },
  PURCHASES_DOWNLOADED(field) {
    const id = field('invoice_id');
    if (Number(field('invoice_count')) > 1) NavigationService.navigate('InvoiceListContainer');
    else if (id) NavigationService.navigate('InvoiceDetailsContainer', { invoice: { id } });
  },
  EXPIRATION_REMINDER(field) {
    const id = field('productId');
    if (id) NavigationService.navigate('ProductContainer', { node: { product: { id } } });
  },
  MEAL_PLANNER_REMINDER: () => openPlanAt('onViewNext'),
  RECIPE_IMPORT_COMPLETE: async () => openImportedRecipes(await getImportedCollectionId()),
};

/** Opens the screen that belongs to a notification. */
export function* handleNotification(notification: NotificationData) {
  const field = (name: string) => {
    const value = notification[name];
    return value ? String(value) : undefined;
  };
  try {
    const messageToUserId = field('message_to_user_id');
    if (messageToUserId) {
      report(OPEN_NOTIFICATION_MUTATION, { messageToUserId }).catch(logError);
    }
    if (!(yield* call(closeOptionsSheet))) return;
    const kind = field('type') ?? '';
    if (Object.hasOwn(OPEN, kind)) yield* call(OPEN[kind as PushKind], field);
  } catch (error) {
    showFailure(error);
  }
}

/** The application may have been running already when it was opened, but only in the background. */
function* launchNotificationTask() {
  const notification = yield* call(notifications.getLaunchNotification);
  if (!notification) return;
  yield* untilTabsOpen();
  yield* call(handleNotification, notification);
}

const getChannel = () => eventChannel<NotificationData>(notifications.onOpened);

function* notificationOpenTask() {
  const opened = yield* call(getChannel);
  try {
    while (true) yield* fork(handleNotification, yield* take(opened));
  } finally {
    opened.close();
  }
}

async function syncNotificationsEnabled() {
  try {
    const enabled = await hasNotificationPermissions();
    await report(NOTIFICATIONS_ENABLED_MUTATION, { enabled });
  } catch (error) {
    // The back end keeps the former value until the next sign-in sends it again.
    logger.error(error);
  }
}

function* syncNotificationsEnabledFlow() {
  while (true) {
    yield* take([LOGIN, UPDATE_NOTIFICATIONS_ENABLED]);
    yield* call(syncNotificationsEnabled);
  }
}

export function* rootPushNotifications() {
  yield* all([
    call(duringSession, launchNotificationTask),
    call(duringSession, notificationOpenTask),
    call(syncNotificationsEnabledFlow),
  ]);
}
