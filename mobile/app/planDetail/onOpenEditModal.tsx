import type { PlanItemEdge, PlanNode } from '../plans/catalog/planFields';
export const onOpenEditModal = (_: { item: PlanItemEdge; noDates?: boolean; plan: PlanNode }) => {};
