import { getOnboardingStatus } from '../core/onboarding/onboardingSteps';
import { getShowcaseVisible } from '../core/onboarding/showcase';
import { useUser } from '../core/user/useUser';
import { useStoreConnections } from '../retailers/catalog/useStoreConnections';

/**
 * Returns the cached store connections for the pantry's badges. It loads nothing, and returns none
 * during guided tours.
 */
export function useBadgeConnections() {
  const steps = useUser()?.onboardingstepSet?.edges;
  const { usersStoreConnections } = useStoreConnections('cache-only');
  const isShown = (!steps || getOnboardingStatus(steps).pantryIntro) && !getShowcaseVisible();
  return isShown ? (usersStoreConnections?.edges ?? []).map(({ node }) => node) : [];
}
