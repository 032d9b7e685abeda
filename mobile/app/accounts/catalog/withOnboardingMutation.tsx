import { useSend } from '../../core/graphql/useSend';
import { ONBOARDING_MUTATION } from '../../core/onboarding/onboardingProgress';
import { withHook } from '../../core/withHook';

const useRecordStep = () => ({ onboardingMutation: useSend(ONBOARDING_MUTATION) });
export type WithOnboardingMutation = ReturnType<typeof useRecordStep>;
/** Records one onboarding step, without reading the user again. */
export const withOnboardingMutation = withHook(useRecordStep);
