import { track } from '../analytics/track';
import { changeOfCache, changeOrWait, defineChange } from '../data/change';
import { persistor } from '../data/client';
import { graphql } from '../data/graphql';
import { request } from '../data/send';
import { unsentChanges } from '../data/unsent';
import { logError } from '../logging/log';
import { fetchUser, knownUser, refetchUserQuerySilent } from '../user/currentUser';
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
function withCompleted(user: CurrentUser, step: OnboardingStep, completedAt: string): CurrentUser {
  const { edges = [], ...connection } = user.onboardingstepSet ?? {};
  const known = edges.find(({ node }) => node.step === step);
  const completed = {
    __typename: 'OnboardingStepEdge',
    node: {
      __typename: 'OnboardingStepNode',
      position: null,
      extraData: null,
      ...known?.node,
      step,
      completed: true,
      completedAt,
    },
  };
  return {
    ...user,
    onboardingstepSet: {
      __typename: 'OnboardingStepConnection',
      ...connection,
      edges: [...edges.filter(edge => edge !== known), completed],
    } as CurrentUser['onboardingstepSet'],
  };
}

type Completion = {
  step: OnboardingStep;
  /** JSON text. */
  extraData?: string | null;
};

/**
 * Kept without a connection, or the user would be asked again, and would get mails about what they
 * have done long ago.
 */
const COMPLETION = defineChange<Completion>({
  name: 'first time',
  // Before 2027, only the step was stored.
  fromEarlierVersion: stored =>
    typeof stored === 'string' ? { step: stored as OnboardingStep } : stored,
  isPersonal: () => true,
  recordIds: ({ step }) => [`first time ${step}`],
  async send({ step, extraData }, post) {
    await post(ONBOARDING_MUTATION, { onboardingStep: step, completed: true, extraData });
    // Callers wait for this change, and then read whether the step is completed.
    await refreshAfterCompletion(step).catch(logError);
    return {};
  },
  // The user doesn't know of this change.
  onRefused(_, text) {
    logError(new Error(text));
    refetchUserQuerySilent();
  },
});

/** Records the step, and what the user has answered. Without a connection, it doesn't wait. */
export function recordCompletion(step: OnboardingStep, extraData?: string | null) {
  const completedAt = new Date().toISOString();
  // Written for good, because a completed step stays completed. A layer above the cache would also
  // hide what else changes about the user, such as their household.
  changeOfCache(cache =>
    cache.updateQuery(
      { query: USER_QUERY },
      known => known?.me && { ...known, me: withCompleted(known.me, step, completedAt) },
    ),
  ).store();
  return changeOrWait(COMPLETION, { step, extraData });
}

/** For steps that a user can repeat: only the first time is recorded. */
export async function completeOnce(step: OnboardingStep) {
  const isCompleted = getCurrentOnboardingStatus()[ONBOARDING_STEPS_MAPPING[step]];
  if (isCompleted || unsentChanges(COMPLETION).some(waiting => waiting.step === step)) return;
  await recordCompletion(step);
}
