import { returningRouter } from './routers';
import { AUTH_ROUTES } from './routeTables';
import { Stack, screensFor } from './screensFor';
import { type NavigationListeners, TrackedNavigation } from './TrackedNavigation';

const screens = screensFor(['WelcomeContainer', ...AUTH_ROUTES]);

/** All screens for when nobody is signed in. */
export default function LoggedOutStack(listeners: NavigationListeners) {
  return (
    <TrackedNavigation {...listeners}>
      <Stack.Navigator
        screenOptions={{ gestureEnabled: false, headerShown: false, presentation: 'modal' }}
        UNSTABLE_router={returningRouter}
      >
        {screens}
      </Stack.Navigator>
    </TrackedNavigation>
  );
}
