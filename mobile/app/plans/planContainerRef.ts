import { NavigationService } from '../core/navigation/navigationService';

/** What code outside the plan screen asks of it. */
export type PlanContainerRef = {
  onViewPast: () => void;
  onViewCurrent: () => void;
  onViewNext: () => void;
  /** The plan on screen is again the one that additions go to. */
  refreshViewingPlan: () => void;
};

let mounted: PlanContainerRef | undefined;

let whenMounted: ((screen: PlanContainerRef) => void) | undefined;

export const setPlanContainerRef = (screen?: PlanContainerRef) => {
  mounted = screen;
  if (screen) whenMounted?.(screen);
  whenMounted = undefined;
};

/** For who opens the plan screen at one of its tabs: after a link it isn't there yet. */
export const openPlanAt = (show: 'onViewPast' | 'onViewCurrent' | 'onViewNext') => {
  if (mounted) mounted[show]();
  else whenMounted = screen => screen[show]();
  NavigationService.navigate('PlanContainer');
};

export const getPlanContainerRef = () => mounted;
