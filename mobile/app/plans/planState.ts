import type { HeldProduct } from '../core/navigation/routeParams';
import { addSlice } from '../core/store/state';
import type { Maybe } from '../core/utils/maybe';
import type { PlanKind } from './catalog/planFields';

const SET_PLAN_ONBOARDING = 'SET_PLAN_ONBOARDING';
const START_PLANNING = 'START_PLANNING';
const STOP_PLANNING = 'STOP_PLANNING';
const SWITCH_PLAN_LAYOUT = 'SWITCH_PLAN_LAYOUT';
const VIEWING_PLAN = 'VIEWING_PLAN';
const TEMPLATE_OPENED = 'TEMPLATE_OPENED';
const TEMPLATE_CLOSED = 'TEMPLATE_CLOSED';

/** Whether the plan screens group items by day or by category. */
export const LAYOUT = { CALENDAR: 'CALENDAR', CATEGORY: 'CATEGORY' } as const;
export type PlanLayout = keyof typeof LAYOUT;

type PlanCategoryRecord = { id: string; name?: string | null };
/** A course or a category of products, with the part of the day that it usually belongs to. */
export type KindOfFood = { defaultPlanCategory?: Maybe<{ name?: Maybe<string> }> };
export type PlannedProduct = HeldProduct & { category?: Maybe<KindOfFood> };

/** The plan's tab shows this plan, or none of those that can be filled. */
export const viewingPlan = (plan?: PlanKind | null) =>
  ({ type: VIEWING_PLAN, payload: { plan } }) as const;

/** One of the user's own templates is on screen. Until it closes, other screens add to it. */
export const templateOpened = (id: string) => ({ type: TEMPLATE_OPENED, payload: { id } }) as const;

export const templateClosed = (id: string) => ({ type: TEMPLATE_CLOSED, payload: { id } }) as const;

/** Leaves out everything that changes while the plan is on screen. */
const kindOf = ({ id, currentState, isTemplatePlan }: PlanKind): PlanKind => ({
  id,
  currentState,
  isTemplatePlan,
});

export const startPlanning = (payload: { currentCategory: PlanCategoryRecord }) =>
  ({ type: START_PLANNING, payload }) as const;

export const stopPlanning = () => ({ type: STOP_PLANNING }) as const;

export const setPlanOnboarding = (planOnboarding: boolean) =>
  ({ type: SET_PLAN_ONBOARDING, payload: { planOnboarding } }) as const;

export const switchPlanLayout = (payload: { layout: PlanLayout }) =>
  ({ type: SWITCH_PLAN_LAYOUT, payload }) as const;

type PlanState = {
  /** The plan on screen, to which other screens add. */
  viewingPlan: PlanKind | null;
  /** What lies below the templates. It can change while one of them is open. */
  planOnTab: PlanKind | null;
  /** The ids of the user's own templates that are open, the uppermost one last. */
  openTemplates: readonly string[];
  /** The category that the user is adding items to. */
  currentCategory: PlanCategoryRecord | null;
  layout: PlanLayout;
  planOnboarding: boolean;
};

const INITIAL_STATE: PlanState = {
  viewingPlan: null,
  planOnTab: null,
  openTemplates: [],
  currentCategory: null,
  layout: LAYOUT.CALENDAR,
  planOnboarding: false,
};

type Answered = ReturnType<
  | typeof viewingPlan
  | typeof templateOpened
  | typeof templateClosed
  | typeof startPlanning
  | typeof stopPlanning
  | typeof setPlanOnboarding
  | typeof switchPlanLayout
>;

const IS_TEMPLATE = { currentState: 'TEMPLATE', isTemplatePlan: true } as const;

function withViewingPlan(state: PlanState): PlanState {
  const id = state.openTemplates.at(-1);
  return { ...state, viewingPlan: id ? { id, ...IS_TEMPLATE } : state.planOnTab };
}

function plan(state = INITIAL_STATE, action: Answered): PlanState {
  switch (action.type) {
    case VIEWING_PLAN: {
      const { plan: viewed } = action.payload;
      return withViewingPlan({ ...state, planOnTab: viewed ? kindOf(viewed) : null });
    }
    case TEMPLATE_OPENED: {
      const openTemplates = [...state.openTemplates, action.payload.id];
      return withViewingPlan({ ...state, openTemplates });
    }
    case TEMPLATE_CLOSED: {
      const openTemplates = state.openTemplates.filter(id => id !== action.payload.id);
      return withViewingPlan({ ...state, openTemplates });
    }
    case START_PLANNING:
      return { ...state, currentCategory: action.payload.currentCategory };
    case STOP_PLANNING:
      return { ...state, currentCategory: null };
    case SET_PLAN_ONBOARDING:
      return { ...state, planOnboarding: action.payload.planOnboarding };
    case SWITCH_PLAN_LAYOUT:
      return { ...state, layout: action.payload.layout };
    default:
      return state;
  }
}

export const getPlanState = addSlice('plan', plan, ['layout']);
