/** What code outside the plan screen asks of it. */
export type PlanContainerRef = {
  onViewPast: () => void;
  onViewCurrent: () => void;
  onViewNext: () => void;
  /** The plan on screen is again the one that additions go to. */
  refreshViewingPlan: () => void;
};

let mounted: PlanContainerRef | undefined;

export const setPlanContainerRef = (screen?: PlanContainerRef) => {
  mounted = screen;
};

export const getPlanContainerRef = () => mounted;
