import type { ComponentType } from 'react';
import { useSend } from '../../core/graphql/useSend';
import { ONBOARDING_MUTATION } from '../../core/user/userCatalog';

const useRecordStep = () => useSend(ONBOARDING_MUTATION);

export type WithOnboardingMutation = { onboardingMutation: ReturnType<typeof useRecordStep> };

/** Records one onboarding step and nothing else: the known user stays as it is. */
export function withOnboardingMutation<Props extends WithOnboardingMutation>(
  Screen: ComponentType<Props>,
) {
  return function RecordStep(props: Omit<Props, keyof WithOnboardingMutation>) {
    return <Screen {...(props as Props)} onboardingMutation={useRecordStep()} />;
  };
}
