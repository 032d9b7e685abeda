import { returningRouter } from './routers';
import { ONBOARDING_ROUTES } from './routeTables';
import { Stack, screensFor } from './screensFor';
import { BOUNDED_CARD } from './stackOptions';

const screens = screensFor(ONBOARDING_ROUTES);

/** The screens in which a new household is set up. */
export function OnboardingStack() {
  return (
    <Stack.Navigator
      screenOptions={{ cardStyle: BOUNDED_CARD, gestureEnabled: false, headerShown: false }}
      UNSTABLE_router={returningRouter}
    >
      {screens}
    </Stack.Navigator>
  );
}
