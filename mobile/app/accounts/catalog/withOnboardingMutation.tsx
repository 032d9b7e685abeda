import type { VariablesOf } from '../../core/graphql/graphql';
import { request } from '../../core/graphql/send';
import { ONBOARDING_MUTATION } from '../../core/onboarding/onboardingProgress';
import { withHook } from '../../core/withHook';

/** Records one onboarding step, without reading the user again. */
const onboardingMutation = (step: VariablesOf<typeof ONBOARDING_MUTATION>) =>
  request(ONBOARDING_MUTATION, step);
export type WithOnboardingMutation = { onboardingMutation: typeof onboardingMutation };
export const withOnboardingMutation = withHook(() => ({ onboardingMutation }));
