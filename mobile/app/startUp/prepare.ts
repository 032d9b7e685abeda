import { appReady, changeLoginState } from '../core/actions/sessionActions';
import { initializeMixpanel } from '../core/analytics/track';
import { environment } from '../core/environment';
import { forgetServerData, initializeGraphqlClient } from '../core/graphql/client';
import { logError, logger } from '../core/logging/log';
import { getToken } from '../core/storage/sessionToken';
import { appStore } from '../core/store/appStore';
import { crashReports } from '../platform/services/crashReports';
import { settings } from '../platform/settings/settings';
import { getInstalledUpdate } from '../platform/startUp/scriptUpdates';

async function nameRelease() {
  const update = await getInstalledUpdate();
  if (update) crashReports.setRelease(`${update.appVersion}-codepush:${update.label}`);
}

/** Starts the analytics and crash reports without waiting for them. */
export function setUpThirdParty() {
  logger.log('LARDERIX_API_LOCATION', settings.apiLocation);
  if (environment.isTest()) return;
  initializeMixpanel().catch(logError);
  if (environment.isDev() || !settings.crashReportDsn) return;
  crashReports.start(settings.crashReportDsn, settings.environment);
  nameRelease().catch(logError);
}

/** Reads what the first screen depends on: the session and the cached data. */
export async function restoreSession() {
  const [token] = await Promise.all([getToken().catch(logError), initializeGraphqlClient()]);
  if (token) appStore.dispatch(changeLoginState(true, token));
  // Data without a token may be left by an interrupted sign-out or come from a backup of the
  // device.
  else await forgetServerData();
}

export const announceReady = () => appStore.dispatch(appReady());
