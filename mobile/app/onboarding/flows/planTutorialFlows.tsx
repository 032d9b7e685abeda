import { StackActions } from '@react-navigation/native';
import { all, call, delay, put, race, select, take, takeLatest } from 'typed-redux-saga';
import { lazySheet } from '../../components/sheets/lazySheet';
import { LOGOUT, SCREEN_CHANGED, SCREEN_CHANGED_BACK } from '../../core/actions/actionTypes';
import {
  completeOnboardingStep,
  planIntroGetStartedModalVisible,
  startOnboardingStep,
} from '../../core/actions/onboardingActions';
import { readOnce } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import { NavigationService } from '../../core/navigation/navigationService';
import { currentScreenName } from '../../core/navigation/navigationState';
import type { ScreenChange } from '../../core/navigation/screenTracking';
import { completeOnce, getCurrentOnboardingStatus } from '../../core/onboarding/onboardingProgress';
import { openSheet } from '../../core/sheets';
import { onEach } from '../../core/store/onEach';
import { isAnyModalOpen } from '../../core/store/slices/modal';
import type { RootState } from '../../core/store/state';
import { PLAN_QUERY } from '../../plans/catalog/plansCatalog';
import {
  FINISH_PLAN_TUTORIAL,
  START_PLAN_TUTORIAL,
  type startPlanTutorial,
} from '../../plans/planActions';
import { setPlanOnboarding } from '../../plans/planState';

const PLAN_IS_DRAWN_MS = 1000;

const PlanIntroModal = lazySheet('PlanIntroModal', () => import('../components/PlanIntroModal'));

const SCREEN_CHANGES = [SCREEN_CHANGED, SCREEN_CHANGED_BACK];

const showsPlan = (action: { type: string }) =>
  SCREEN_CHANGES.includes(action.type) &&
  (action as ScreenChange).payload.screenName === 'PlanContainer';

function openQuestions(cameFromTabs: boolean) {
  if (!cameFromTabs) {
    NavigationService.dispatch(StackActions.replace('DietQuestionsContainer'));
    return;
  }
  const params = { backEnabled: true, hideTabNav: true, cameFromTabs };
  NavigationService.navigate('DietQuestionsContainer', params);
}

/** Shows the questions, then the matching plans, and finally the plan that the user has chosen. */
function* leadToFirstPlan(cameFromTabs: boolean) {
  openQuestions(cameFromTabs);
  yield* take(FINISH_PLAN_TUTORIAL);
  yield* call(() => completeOnce('PLAN_DIET_QUESTIONS'));
  yield* put(setPlanOnboarding(true));
  NavigationService.openAbove('PlanContainer', ['TemplatePlanListContainer']);
  yield* take(showsPlan);
  yield* put(startOnboardingStep('PLAN_INTRO'));
}

function* planTutorialTask({ payload }: ReturnType<typeof startPlanTutorial>) {
  try {
    if (getCurrentOnboardingStatus().planDietQuestions) {
      return NavigationService.navigate('PlanContainer');
    }
    const { cameFromTabs = false } = (payload ?? {}) as { cameFromTabs?: boolean };
    yield* race([call(leadToFirstPlan, cameFromTabs), take(LOGOUT)]);
  } catch (error) {
    logError(error);
  }
}

/** Offers to plan the week to users who have set up their household but have no plan. */
function* offerToPlanFlow() {
  yield* onEach<ScreenChange>(SCREEN_CHANGES, function* (action) {
    if (!showsPlan(action)) return;
    const { chooseOnboardingPath, planDietQuestions } = getCurrentOnboardingStatus();
    if (!chooseOnboardingPath || planDietQuestions) return;
    const { plan } = yield* call(() => readOnce(PLAN_QUERY));
    if (plan?.planitemSet.edges.length !== 0) return;
    yield* put(planIntroGetStartedModalVisible(true));
    yield* take([START_PLAN_TUTORIAL, LOGOUT]);
  });
}

const isPlanInSight = (state: RootState) =>
  !isAnyModalOpen(state) && currentScreenName() === 'PlanContainer';

/** The user may have gone elsewhere, or may have to close other sheets first. */
function* untilPlanIsInSight() {
  do {
    while (!(yield* select(isPlanInSight))) yield* take('*');
    yield* delay(PLAN_IS_DRAWN_MS);
  } while (!(yield* select(isPlanInSight)));
}

function* planIntroFlow() {
  yield* onEach(startOnboardingStep('PLAN_INTRO').type, function* () {
    if (!getCurrentOnboardingStatus().planIntro) {
      const { ended } = yield* race({ inSight: call(untilPlanIsInSight), ended: take(LOGOUT) });
      if (ended) return;
      openSheet(<PlanIntroModal />);
      completeOnce('PLAN_INTRO').catch(logError);
      yield* put(completeOnboardingStep('PLAN_INTRO'));
    }
    yield* put(setPlanOnboarding(false));
  });
}

/** Leads users who open the plan for the first time to their first plan. */
export function* planTutorialFlows() {
  yield* all([
    takeLatest(START_PLAN_TUTORIAL, planTutorialTask),
    call(offerToPlanFlow),
    call(planIntroFlow),
  ]);
}
