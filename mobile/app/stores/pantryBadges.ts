import { getOnboardingStatus } from '../core/onboarding/onboardingSteps';
import { getShowcaseVisible } from '../core/onboarding/showcase';
import { useUser } from '../core/user/withUser';
import { useStoreConnections } from '../retailers/catalog/withStoreConnections';

/**
 * Returns the cached store connections for the pantry's badges. It loads nothing, and returns none
 * during guided tours.
 */
export function useBadgeConnections() {
  const { userQuery } = useUser();
  const { usersStoreConnections } = useStoreConnections('cache-only');
  const steps = userQuery.data?.me?.onboardingstepSet?.edges;
  const isShown = (!steps || getOnboardingStatus(steps).pantryIntro) && !getShowcaseVisible();
  return isShown ? (usersStoreConnections?.edges ?? []).map(({ node }) => node) : [];
}
