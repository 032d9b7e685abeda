import type { VariablesOf } from '../core/data/graphql';
import { send } from '../core/data/send';
import { COPY_PLAN_MUTATION } from '../plans/catalog/planMutations';

type Copy = Omit<VariablesOf<typeof COPY_PLAN_MUTATION>, 'keepItemsOnCurrentPlan'>;

/**
 * Adds all items of one plan to another. Resolves to undefined when that failed. The back end says
 * why: a second try doesn't help if a housemate has ended the other plan.
 */
export const copyPlan = (copy: Copy) =>
  send(COPY_PLAN_MUTATION, { ...copy, keepItemsOnCurrentPlan: true });
