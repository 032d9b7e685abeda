import type { PlanItemEdge, PlanItemNode, PlanNode } from './catalog/planFields';

/** Returns a plan item as the back end would. A test gives only the fields that matter to it. */
export const planItem = (fields: Partial<PlanItemNode>): PlanItemEdge => ({
  node: {
    id: '1',
    servings: null,
    quantity: null,
    status: 'PLANNING',
    updatedAt: '2031-03-03T12:00:00.000Z',
    note: null,
    scheduledDays: [],
    planCategory: null,
    product: null,
    recipe: null,
    temporaryId: null,
    ...fields,
  },
});

/** Returns a plan as the back end would. A test gives only the fields that matter to it. */
export const planWith = (fields: Partial<PlanNode>, ...items: PlanItemEdge[]): PlanNode => ({
  id: '9',
  currentState: 'FOLLOWING',
  syncToSl: false,
  startedFollowingAt: null,
  numberOfDays: 7,
  numberOfPeople: 2,
  priceRange: null,
  name: null,
  planningToStartAt: null,
  isTemplatePlan: false,
  public: false,
  dynamicLink: '',
  weightedAverageRating: null,
  numberOfUserReviews: 0,
  completedAt: null,
  user: null,
  diet: null,
  copiedFrom: null,
  copiedToTemplate: null,
  description: null,
  plannutrientSet: { edges: [] },
  ...fields,
  planitemSet: { edges: items },
});
