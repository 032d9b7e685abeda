import { applicationVersion } from './applicationVersion';

type InstalledUpdate = { appVersion?: string; label: string };

// The service isn't needed before the first screen stands.
const loadService = () => import('expo-updates');

/** The script update that runs; none when the scripts are those that were installed. */
export async function getInstalledUpdate(): Promise<InstalledUpdate | undefined> {
  const { isEmbeddedLaunch, updateId } = await loadService();
  if (!updateId || isEmbeddedLaunch) return undefined;
  return { appVersion: applicationVersion, label: updateId };
}

/** Fetches a newer update if there is one; it runs from the next start on. */
export async function fetchUpdate() {
  const { isEnabled, checkForUpdateAsync, fetchUpdateAsync } = await loadService();
  if (!isEnabled) return;
  const { isAvailable } = await checkForUpdateAsync();
  if (isAvailable) await fetchUpdateAsync();
}
