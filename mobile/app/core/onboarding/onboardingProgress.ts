import { track } from '../analytics/track';
import { persistor } from '../graphql/client';
import { graphql } from '../graphql/graphql';
import { request } from '../graphql/send';
import { fetchUser, knownUser } from '../user/currentUser';
import {
  getOnboardingStatus,
  getOnboardingStatusWithInfo,
  ONBOARDING_STEPS_MAPPING,
  type OnboardingStep,
} from './onboardingSteps';

export const ONBOARDING_MUTATION = graphql(`
  mutation onboardingStepMutation(
    $onboardingStep: String!
    $completed: Boolean!
    $extraData: String
  ) {
    onboardingStepMutation(
      onboardingStep: $onboardingStep
      completed: $completed
      extraData: $extraData
    ) {
      onboardingStep {
        step
        position
      }
    }
  }
`);

const recordedSteps = () => {
  const user = knownUser();
  if (!user) throw new Error('No user is known yet');
  return user.onboardingstepSet?.edges;
};

/**
 * Throws while no user is known, so that a step that hasn't been read isn't taken for a step that
 * isn't completed.
 */
export const getCurrentOnboardingStatus = () => getOnboardingStatus(recordedSteps());

export const getCurrentOnboardingStatusWithInfo = () =>
  getOnboardingStatusWithInfo(recordedSteps());

/** Records the step as completed; with `refetch` every reader of the user sees it afterwards. */
export const completeOnboardingMutation = async (
  step: OnboardingStep,
  refetch = true,
  extraData?: string | null,
) => {
  await request(ONBOARDING_MUTATION, { onboardingStep: step, completed: true, extraData });
  if (!refetch) return;

  track('COMPLETED_ONBOARDING_STEP', { step_name: step });
  await fetchUser();
  // If this fails, the next change saves the cache.
  await persistor.persist().catch(() => undefined);
};

/** For steps that a user can repeat: only the first time is recorded. */
export async function completeOnce(step: OnboardingStep) {
  const isCompleted = getCurrentOnboardingStatus()[ONBOARDING_STEPS_MAPPING[step]];
  if (!isCompleted) await completeOnboardingMutation(step);
}
