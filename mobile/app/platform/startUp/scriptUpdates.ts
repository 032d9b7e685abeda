import { applicationVersion } from '../settings/applicationVersion';

type InstalledUpdate = { appVersion?: string; label: string };

// Loaded later, because the first screen doesn't need it.
const loadService = () => import('expo-updates');

/** Returns the running script update, or undefined if the installed scripts are running. */
export async function getInstalledUpdate(): Promise<InstalledUpdate | undefined> {
  const { isEmbeddedLaunch, updateId } = await loadService();
  if (!updateId || isEmbeddedLaunch) return undefined;
  return { appVersion: applicationVersion, label: updateId };
}

/** Downloads a newer update if there is one. It is used from the next start on. */
export async function fetchUpdate() {
  const { isEnabled, checkForUpdateAsync, fetchUpdateAsync } = await loadService();
  if (!isEnabled) return;
  const { isAvailable } = await checkForUpdateAsync();
  if (isAvailable) await fetchUpdateAsync();
}
