import { getOnboardingStatus } from '../core/onboarding/onboardingSteps';
import { getShowcaseVisible } from '../core/onboarding/showcase';
import { useUser } from '../core/user/withUser';
import { useStoreConnections } from '../retailers/catalog/withStoreConnections';

/** What the pantry knows of the connections: it never asks for them, and keeps still while tours run. */
export function useBadgeConnections() {
  const { userQuery } = useUser();
  const { usersStoreConnections } = useStoreConnections('cache-only');
  const steps = userQuery.data?.me?.onboardingstepSet?.edges;
  const isShown = (!steps || getOnboardingStatus(steps).pantryIntro) && !getShowcaseVisible();
  return isShown ? (usersStoreConnections?.edges ?? []).map(({ node }) => node) : [];
}
