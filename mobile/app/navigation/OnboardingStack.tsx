import { ONBOARDING_ROUTES } from './routeTables';
import { Stack, screensFor } from './screens';
import { returningRouter } from './stackOptions';

const screens = screensFor(ONBOARDING_ROUTES);

/** Where a new household is set up. */
export function OnboardingStack() {
  return (
    <Stack.Navigator
      screenOptions={{ gestureEnabled: false, headerShown: false }}
      UNSTABLE_router={returningRouter}
    >
      {screens}
    </Stack.Navigator>
  );
}
