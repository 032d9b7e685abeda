import type { ViewingPlan } from '../plans/planValues';

type PlanMode = {
  /** A press on an item edits it. Otherwise, it opens the recipe or product. */
  canEdit?: boolean;
  /** Numbers the days instead of showing dates. */
  noDates?: boolean;
  /** Each day or category has an "add" button. */
  canAdd?: boolean;
};

export const PLAN_MODES: Record<ViewingPlan, PlanMode> = {
  PAST: {},
  CURRENT: { canEdit: true },
  NEXT: { canEdit: true, canAdd: true },
  TEMPLATE: { noDates: true },
  EDITABLE_TEMPLATE: { canEdit: true, canAdd: true, noDates: true },
};
