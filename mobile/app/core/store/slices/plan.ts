import {
  ADD_PLAN_OPTIMISTIC_ITEM,
  REMOVE_PLAN_OPTIMISTIC_ITEM,
  SCREEN_CHANGED,
  SCREEN_CHANGED_BACK,
  SET_PLAN_ONBOARDING,
  START_PLANNING,
  STOP_PLANNING,
  SWITCH_PLAN_LAYOUT,
  VIEWING_PLAN,
} from '../../actions/actionTypes';
import {
  type addPlanOptimisticProduct,
  LAYOUT,
  type PlanCategoryRecord,
  type PlanLayout,
  type PlannedProduct,
  type PlanRecord,
  type removePlanOptimisticProduct,
  type setPlanOnboarding,
  type startPlanning,
  type stopPlanning,
  type switchPlanLayout,
  type viewingPlan,
} from '../../actions/planActions';
import type { ScreenChange } from '../../navigation/screenTracking';

type PlanState = {
  viewingPlan: PlanRecord | null;
  /** The category that the user is adding items to. */
  currentCategory: PlanCategoryRecord | null;
  /** Shown in the plan until the server's answer holds them. */
  optimisticItems: readonly { node: { id: string; product: PlannedProduct } }[];
  /** Hidden from the plan until the server's answer lacks them. */
  optimisticDeletedItemIds: Readonly<Record<string, true>>;
  layout: PlanLayout;
  planOnboarding: boolean;
};

const INITIAL_STATE: PlanState = {
  viewingPlan: null,
  currentCategory: null,
  optimisticItems: [],
  optimisticDeletedItemIds: {},
  layout: LAYOUT.CALENDAR,
  planOnboarding: false,
};

type Answered =
  | ReturnType<
      | typeof viewingPlan
      | typeof startPlanning
      | typeof stopPlanning
      | typeof setPlanOnboarding
      | typeof switchPlanLayout
      | typeof addPlanOptimisticProduct
      | typeof removePlanOptimisticProduct
    >
  | ScreenChange;

export function plan(state = INITIAL_STATE, action: Answered): PlanState {
  switch (action.type) {
    case VIEWING_PLAN:
      return { ...state, viewingPlan: action.payload.plan ?? null };
    case START_PLANNING:
      return { ...state, currentCategory: action.payload.currentCategory };
    case STOP_PLANNING:
      return { ...state, currentCategory: null };
    case SET_PLAN_ONBOARDING:
      return { ...state, planOnboarding: action.payload.planOnboarding };
    case SWITCH_PLAN_LAYOUT:
      return { ...state, layout: action.payload.layout };
    case SCREEN_CHANGED:
    case SCREEN_CHANGED_BACK: {
      const showsServerPlan = action.payload.screenName === 'PlanContainer';
      if (!showsServerPlan || state.optimisticItems.length === 0) return state;
      return { ...state, optimisticItems: [], optimisticDeletedItemIds: {} };
    }
    case ADD_PLAN_OPTIMISTIC_ITEM: {
      const item = action.payload;
      const { [item.node.id]: _restored, ...optimisticDeletedItemIds } =
        state.optimisticDeletedItemIds;
      const isShown = state.optimisticItems.some(({ node }) => node.id === item.node.id);
      return {
        ...state,
        optimisticDeletedItemIds,
        optimisticItems: isShown ? state.optimisticItems : [...state.optimisticItems, item],
      };
    }
    case REMOVE_PLAN_OPTIMISTIC_ITEM: {
      const { id } = action.payload.node;
      return {
        ...state,
        optimisticItems: state.optimisticItems.filter(({ node }) => node.id !== id),
        optimisticDeletedItemIds: { ...state.optimisticDeletedItemIds, [id]: true },
      };
    }
    default:
      return state;
  }
}
