import type { PlanNode } from '../plans/catalog/planFields';
export const openSyncSheet = (_: PlanNode) => {};
export const openStartSheet = (_: PlanNode) => {};
