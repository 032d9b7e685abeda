import { all, call } from 'typed-redux-saga';
import { completeOnboardingStep, startOnboardingStep } from '../../core/actions/onboardingActions';
import { logError } from '../../core/logging/log';
import { NavigationService, navToTabs } from '../../core/navigation/navigationService';
import { completeOnboardingMutation, completeOnce } from '../../core/onboarding/onboardingProgress';
import { onEach } from '../../core/store/onEach';
import {
  choosePathFlow,
  handleOnboardingFlow,
  handleOnboardingInvitedToHouseholdFlow,
} from './choosePathFlows';
import { completeEnableCookNowOnboardingFlow, cookFlow } from './cookFlows';
import { addRemovePantryIntroFlow, pantryIntroFlow } from './pantryIntroFlows';
import { completeSelectProductsFlow, selectProductsFlow } from './pantrySetUpFlows';
import { planTutorialFlows } from './planTutorialFlows';
import { rateAppFlow } from './rateAppFlow';
import { reviewYourCartFlow } from './reviewYourCartFlow';

function* joinHouseholdFlow() {
  yield* onEach(completeOnboardingStep('JOIN_HOUSEHOLD').type, () => {
    completeOnboardingMutation('JOIN_HOUSEHOLD').catch(logError);
    navToTabs();
  });
}

function* selectRequestedStoresFlow() {
  yield* onEach(startOnboardingStep('STORES_REQUESTED').type, () =>
    NavigationService.navigate('StoreListContainer'),
  );
}

function* storeConnectionFlow() {
  yield* onEach(completeOnboardingStep('STORE_CONNECTION').type, () =>
    completeOnce('STORE_CONNECTION'),
  );
}

/** Records the answers to cards and hints that are shown only once. */
function* answeredOnceFlow() {
  const steps = [
    'INVITE_MORE_PEOPLE_CARD',
    'CONNECT_YOUR_STORES_CARD',
    'RECIPE_CARD_INTERACTIONS',
  ] as const;
  yield* all(
    steps.map(step => call(onEach, completeOnboardingStep(step).type, () => completeOnce(step))),
  );
}

/** Runs as long as the application; each flow waits for its own actions. */
export function* rootOnboarding() {
  yield* all([
    call(handleOnboardingFlow),
    call(handleOnboardingInvitedToHouseholdFlow),
    call(choosePathFlow),
    call(selectProductsFlow),
    call(completeSelectProductsFlow),
    call(joinHouseholdFlow),
    call(selectRequestedStoresFlow),
    call(storeConnectionFlow),
    call(answeredOnceFlow),
    call(pantryIntroFlow),
    call(addRemovePantryIntroFlow),
    call(cookFlow),
    call(completeEnableCookNowOnboardingFlow),
    call(rateAppFlow),
    call(reviewYourCartFlow),
    call(planTutorialFlows),
  ]);
}
