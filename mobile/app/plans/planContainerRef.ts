/** What code outside the plan screen asks of it. */
export type PlanContainerRef = { onViewNext: () => void };

let mounted: PlanContainerRef | undefined;

export const setPlanContainerRef = (screen?: PlanContainerRef) => {
  mounted = screen;
};

export const getPlanContainerRef = () => mounted;
