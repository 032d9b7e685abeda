import { withAndroidBackHandler } from '../components/sheets/withAndroidBackHandler';
import { withTryAgainHandler } from '../components/waiting/withTryAgainHandler';
import { OnboardingStack } from './OnboardingStack';

import { ROOT_ROUTES } from './routeTables';
import { Stack, screensFor } from './screensFor';
import { atOnce, customNavigationOptions } from './stackOptions';
import { TabStack, Tabs } from './TabNavigators';
import { type NavigationListeners, TrackedNavigation } from './TrackedNavigation';
import { rootRouter } from './tabsRouter';

const screens = screensFor(ROOT_ROUTES);

function RootStack(listeners: NavigationListeners) {
  return (
    <TrackedNavigation {...listeners}>
      <Stack.Navigator
        screenOptions={screen => ({
          ...customNavigationOptions(screen),
          gestureEnabled: false,
          transitionSpec: atOnce.transitionSpec,
        })}
        UNSTABLE_router={rootRouter}
      >
        {screensFor(['LoggedInScreen'])}
        <Stack.Screen component={Tabs} name="TabNavWithPlan" />
        <Stack.Screen component={Tabs} name="TabNav" />
        <Stack.Screen component={TabStack} name="Plan" />
        <Stack.Screen component={OnboardingStack} name="Onboarding" />
        {screens}
      </Stack.Navigator>
    </TrackedNavigation>
  );
}

/** All screens for a signed-in user. */
export default withTryAgainHandler(withAndroidBackHandler(RootStack));
