import { logError } from '../core/logging/log';
import { alert } from '../platform/alert';
import { backgroundRefresh } from '../platform/backgroundRefresh';
import { openApplicationSettings } from '../platform/systemSettings';

type Store = {
  nativeWebviewConnectEnabled?: boolean | null;
  nativeWebviewImportEnabled?: boolean | null;
};

/** Orders that the device itself imports arrive sooner when it may do so in the background. */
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
