import { isBuilt } from '../core/navigation/builtScreens';
import { NavigationService } from '../core/navigation/navigationService';
import type { PlanKind } from '../plans/catalog/planFields';

/** Returns what opens a plan's settings, of the current plan without one; nothing while there are none. */
export const planSettings = (plan?: PlanKind) =>
  isBuilt('EditPlanMetaContainer')
    ? () => NavigationService.navigate('EditPlanMetaContainer', { plan, hideTabNav: true })
    : undefined;
