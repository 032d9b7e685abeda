import { track } from '../core/analytics/track';
import { NavigationService } from '../core/navigation/navigationService';
import { appStore } from '../core/store/appStore';
import { getPlanState } from '../plans/planState';

/** The household fills its own plan instead of following another one. */
export function startCustomPlan() {
  track('STARTED_CUSTOM_PLAN', { onboarding: getPlanState(appStore.getState()).planOnboarding });
  NavigationService.navigate('PlanContainer');
}
