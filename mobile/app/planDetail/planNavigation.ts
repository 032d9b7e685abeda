import { NavigationService } from '../core/navigation/navigationService';
import type { PlanKind } from '../plans/catalog/planFields';

/** Returns what opens a plan's settings, of the current plan without one. */
export const planSettings = (plan?: PlanKind) => () =>
  NavigationService.navigate('EditPlanMetaContainer', { plan, hideTabNav: true });
