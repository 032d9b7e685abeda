import { track } from '../analytics/track';
import { changeOfCache, changeOrWait, defineChange } from '../data/change';
import { persistor } from '../data/client';
import { graphql } from '../data/graphql';
import { request } from '../data/send';
import { logError } from '../logging/log';
import { fetchUser, knownUser } from '../user/currentUser';
import { type CurrentUser, USER_QUERY } from '../user/userCatalog';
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
  if (refetch) await refreshAfterCompletion(step);
};

async function refreshAfterCompletion(step: OnboardingStep) {
  track('COMPLETED_ONBOARDING_STEP', { step_name: step });
  await fetchUser();
  // Nobody has to wait for this: the whole cache is stored. If it fails, the next change stores it.
  persistor.persist().catch(() => undefined);
}

/** Returns the user as screens show them once the step is completed. */
function withCompleted(user: CurrentUser, step: OnboardingStep): CurrentUser {
  const { edges = [], ...connection } = user.onboardingstepSet ?? {};
  const recorded = edges.find(({ node }) => node.step === step);
  if (recorded?.node.completed) return user;
  const completed = {
    __typename: 'OnboardingStepEdge',
    node: {
      __typename: 'OnboardingStepNode',
      position: null,
      extraData: null,
      ...recorded?.node,
      step,
      completed: true,
      completedAt: null,
    },
  };
  const others = edges.filter(edge => edge !== recorded);
  return {
    ...user,
    onboardingstepSet: {
      __typename: 'OnboardingStepConnection',
      ...connection,
      edges: [...others, completed],
    } as CurrentUser['onboardingstepSet'],
  };
}

/**
 * It is kept without a connection, or the user would get mails about what they have done long ago.
 */
const FIRST_TIME = defineChange<OnboardingStep>({
  name: 'first time',
  isPersonal: () => true,
  recordIds: step => [`first time ${step}`],
  show: steps => [
    changeOfCache(cache =>
      cache.updateQuery(
        { query: USER_QUERY },
        known => known?.me && { ...known, me: steps.reduce(withCompleted, known.me) },
      ),
    ),
  ],
  async send(onboardingStep, post) {
    await post(ONBOARDING_MUTATION, { onboardingStep, completed: true });
    // Callers wait for this change, and then read whether the step is completed.
    await refreshAfterCompletion(onboardingStep).catch(logError);
    return {};
  },
  // The user doesn't know of this change.
  onRefused: (_, text) => logError(new Error(text)),
});

/** For steps that a user can repeat: only the first time is recorded. */
export async function completeOnce(step: OnboardingStep) {
  if (getCurrentOnboardingStatus()[ONBOARDING_STEPS_MAPPING[step]]) return;
  await changeOrWait(FIRST_TIME, step);
}
