import { logError } from '../core/logging/log';
import { alert } from '../platform/controls/alert';
import { backgroundRefresh } from '../platform/services/backgroundRefresh';
import { openApplicationSettings } from '../platform/settings/systemSettings';

type Store = {
  nativeWebviewConnectEnabled?: boolean | null;
  nativeWebviewImportEnabled?: boolean | null;
};

/**
 * Suggests allowing the background refresh if it is denied, because orders that this device imports
 * then arrive sooner.
 */
export async function promptEnableBackgroundFetchIfDisabled(store: Store) {
  if (!store.nativeWebviewConnectEnabled || !store.nativeWebviewImportEnabled) return;
  try {
    if (!(await backgroundRefresh.isDenied())) return;
    await alert(undefined, 'Import purchases faster by allowing background refresh', [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Enable background refresh', onPress: openApplicationSettings },
    ]);
  } catch (error) {
    logError(error);
  }
}
