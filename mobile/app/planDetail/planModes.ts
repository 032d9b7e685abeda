import type { ViewingPlan } from '../plans/planValues';

type PlanMode = {
  /** A press on an item edits it; else it opens the recipe or product. */
  canEdit?: boolean;
  /** Its days are numbered. */
  noDates?: boolean;
  /** Each day or category has a button that adds to it. */
  canAdd?: boolean;
};

export const PLAN_MODES: Record<ViewingPlan, PlanMode> = {
  PAST: {},
  CURRENT: { canEdit: true },
  NEXT: { canEdit: true, canAdd: true },
  TEMPLATE: { noDates: true },
  EDITABLE_TEMPLATE: { canEdit: true, canAdd: true, noDates: true },
};
