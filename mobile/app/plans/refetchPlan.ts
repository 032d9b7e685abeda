import { readNow } from '../core/data/read';
import { logError } from '../core/logging/log';
import type { PlanKind } from './catalog/planFields';
import { NEXT_PLAN_QUERY, PLAN_QUERY } from './catalog/plansCatalog';

const readNextPlan = () => readNow(NEXT_PLAN_QUERY);

const readPlan = (id?: string) => readNow(PLAN_QUERY, { id });

/**
 * Reads a changed plan again, and updates the screens that show it. Past plans don't change, so for
 * these the current plan is read.
 */
export async function refetchPlan(plan?: PlanKind | null) {
  try {
    const templateId = plan?.isTemplatePlan ? plan.id : undefined;
    const isNext = plan?.currentState === 'NEXT';
    await (isNext ? readNextPlan() : readPlan(templateId));
  } catch (error) {
    logError(error);
  }
}

export async function refetchPlans() {
  try {
    await Promise.all([readPlan(), readNextPlan()]);
  } catch (error) {
    logError(error);
  }
}
