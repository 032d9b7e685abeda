/*
 * Starts a session in a fixed order: wait for the navigator, check that the user is still logged
 * in, dispatch the login, then name the user to crash reports and analytics. The check has to
 * follow the wait, since the state can change during it.
 */
import { login } from '../core/actions/sessionActions';
import { getMixpanelClient } from '../core/analytics/track';
import { environment } from '../core/environment';
import { logError } from '../core/logging/log';
import { NavigationService } from '../core/navigation/navigationService';
import { getOnboardingStatus } from '../core/onboarding/onboardingSteps';
import { appStore } from '../core/store/appStore';
import type { CurrentUser } from '../core/user/userCatalog';
import { delay } from '../core/utils/delay';
import { crashReports } from '../platform/services/crashReports';

const LOOK_AGAIN_MS = 100;

const navigatorIsReady = async () => {
  // For a moment, the navigation service still refers to the previous navigator.
  await delay(0);
  // A missing navigator counts as not ready. There is no time limit, so the session starts only
  // once one is ready.
  while (!NavigationService.getNavigator()?.isReady()) await delay(LOOK_AGAIN_MS);
};

const nameUserToServices = async (user: CurrentUser) => {
  if (environment.isTest() || environment.isDev()) return;
  crashReports.setUser({ id: user.id, email: user.email ?? undefined });

  const status = getOnboardingStatus(user.onboardingstepSet?.edges);
  const analytics = await getMixpanelClient();
  // Awaited so that the user is identified before the properties are set. Without a client, both
  // steps are skipped.
  await analytics?.identify(user.id);
  analytics?.getPeople().set({
    email: user.email,
    name: `${user.firstName} ${user.lastName}`,
    onboarding: user.onboarding,
    email_confirmed: user.emailConfirmed,
    date_joined: user.dateJoined,
    stores_requested: status.storesRequested,
    store_connection: status.storeConnection,
    purchases_downloaded: status.purchasesDownloaded,
    household_created: status.householdCreated,
    requestedBestStores: user.requestedBestStores,
    requestedConnectableStore: user.requestedConnectableStore,
    isRegistered: user.isRegistered,
  });
};

/** Dispatches `LOGIN` first, because all flows of the session wait for it. */
export const startSession = async (user: CurrentUser) => {
  await navigatorIsReady();
  // The stored session may turn out to have expired before it could start.
  if (!appStore.getState().authProps.loggedIn) return;
  appStore.dispatch(login());
  // Not awaited: a failure here is logged and neither delays nor undoes the login.
  nameUserToServices(user).catch(logError);
};
