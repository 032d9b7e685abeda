import { NavigationService } from '../core/navigation/navigationService';

/** The functions of the plan screen that other code can call. */
type PlanContainerRef = {
  onViewPast: () => void;
  onViewCurrent: () => void;
  onViewNext: () => void;
};

let mounted: PlanContainerRef | undefined;

let whenMounted: ((screen: PlanContainerRef) => void) | undefined;

export const setPlanContainerRef = (screen?: PlanContainerRef) => {
  mounted = screen;
  if (screen) whenMounted?.(screen);
  whenMounted = undefined;
};

/**
 * Opens the plan screen at one of its tabs. After a link, the screen may not be mounted yet; then
 * the tab opens as soon as it is.
 */
export const openPlanAt = (show: 'onViewPast' | 'onViewCurrent' | 'onViewNext') => {
  if (mounted) mounted[show]();
  else whenMounted = screen => screen[show]();
  NavigationService.navigate('PlanContainer');
};

export const getPlanContainerRef = () => mounted;
