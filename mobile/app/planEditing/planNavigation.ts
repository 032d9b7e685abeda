import { NavigationService } from '../core/navigation/navigationService';
import type { PlanKind } from '../plans/catalog/planFields';

/** Returns a function that opens a plan's settings; without a plan, those of the current one. */
export const planSettings = (plan?: PlanKind) => () =>
  NavigationService.navigate('EditPlanMetaContainer', { plan, hideTabNav: true });
