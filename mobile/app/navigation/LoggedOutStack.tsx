import { returningRouter } from './routers';
import { AuthRoutes } from './routeTables';
import { Stack, screensFor } from './screensFor';
import { type NavigationListeners, TrackedNavigation } from './TrackedNavigation';

const screens = screensFor(['WelcomeContainer', ...AuthRoutes]);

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
