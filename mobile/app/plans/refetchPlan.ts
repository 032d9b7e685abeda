import { client } from '../core/graphql/client';
import { logError } from '../core/logging/log';
import { appStore } from '../core/store/appStore';
import type { PlanKind } from './catalog/planFields';
import { NEXT_PLAN_QUERY, PLAN_QUERY } from './catalog/plansCatalog';
import { getPlanState, viewingPlan } from './planState';

const readNextPlan = async () =>
  (await client.query({ query: NEXT_PLAN_QUERY, fetchPolicy: 'network-only' })).data?.nextPlan;

const readPlan = async (id?: string) =>
  (await client.query({ query: PLAN_QUERY, variables: { id }, fetchPolicy: 'network-only' })).data
    ?.plan;

/**
 * Reads a changed plan again, and updates the screens that show it. Past plans don't change, so for
 * these the current plan is read.
 */
export async function refetchPlan(plan?: PlanKind | null) {
  try {
    const templateId = plan?.isTemplatePlan ? plan.id : undefined;
    const isNext = plan?.currentState === 'NEXT';
    const fresh = await (isNext ? readNextPlan() : readPlan(templateId));
    const { viewingPlan: viewed } = getPlanState(appStore.getState());
    if (fresh && fresh.id === viewed?.id) appStore.dispatch(viewingPlan(fresh));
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
