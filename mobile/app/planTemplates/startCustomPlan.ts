import { track } from '../core/analytics/track';
import { NavigationService } from '../core/navigation/navigationService';
import { appStore } from '../core/store/appStore';
import { getPlanState } from '../plans/planState';

/** Lets the household fill an empty plan instead of copying a template. */
export function startCustomPlan() {
  track('STARTED_CUSTOM_PLAN', { onboarding: getPlanState(appStore.getState()).planOnboarding });
  NavigationService.navigate('PlanContainer');
}
