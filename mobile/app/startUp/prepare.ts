import { appReady, changeLoginState } from '../core/actions/sessionActions';
import { initializeMixpanel } from '../core/analytics/track';
import { environment } from '../core/environment';
import { forgetServerData, initializeGraphqlClient } from '../core/graphql/client';
import { logError, logger } from '../core/logging/log';
import { getToken } from '../core/storage/sessionToken';
import { appStore } from '../core/store/appStore';
import { crashReports } from '../platform/crashReports';
import { getInstalledUpdate } from '../platform/scriptUpdates';
import { settings } from '../platform/settings';

async function nameRelease() {
  const update = await getInstalledUpdate();
  if (update) crashReports.setRelease(`${update.appVersion}-codepush:${update.label}`);
}

/** None of these services holds the first screen back. */
export function setUpThirdParty() {
  logger.log('LARDERIX_API_LOCATION', settings.apiLocation);
  if (environment.isTest()) return;
  initializeMixpanel().catch(logError);
  if (environment.isDev() || !settings.crashReportDsn) return;
  crashReports.start(settings.crashReportDsn, settings.environment);
  nameRelease().catch(logError);
}

/** Reads what the first screen depends on: who is signed in, and what is known already. */
export async function restoreSession() {
  const [token] = await Promise.all([getToken().catch(logError), initializeGraphqlClient()]);
  if (token) appStore.dispatch(changeLoginState(true, token));
  // A log-out may have been cut short, and a backup brings the data back without the token.
  else await forgetServerData();
}

export const announceReady = () => appStore.dispatch(appReady());
