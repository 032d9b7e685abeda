import { call, put, select } from 'typed-redux-saga';
import { SCREEN_CHANGED, SCREEN_CHANGED_BACK } from '../../core/actions/actionTypes';
import {
  completeOnboardingStep,
  disableSelectProductsIntroModal,
  selectProductsIntroModalVisible,
  startOnboardingStep,
} from '../../core/actions/onboardingActions';
import { logError } from '../../core/logging/log';
import { navToTabs } from '../../core/navigation/navigationService';
import type { ScreenChange } from '../../core/navigation/screenTracking';
import { completeOnce, getCurrentOnboardingStatus } from '../../core/onboarding/onboardingProgress';
import { onEach } from '../../core/store/onEach';
import type { RootState } from '../../core/store/state';
import { isAdmin, knownUser } from '../../core/user/currentUser';
import { shownPurchases } from '../../pantry/catalog/cachedPurchases';
import type { StepAction } from './askUser';

/**
 * A pantry with food needs no set-up, even if the step isn't recorded: the admin may have inherited
 * the household, or lost the connection at the end of the set-up. The known number can be older
 * than the first food.
 */
export const isPantrySetUp = () =>
  !!getCurrentOnboardingStatus().selectProducts ||
  !!knownUser()?.household?.pantryCount ||
  shownPurchases().length > 0;

/** When the pantry opens, asks an admin to set it up, or else shows its introduction. */
export function* selectProductsFlow() {
  const start = startOnboardingStep('SELECT_PRODUCTS').type;

  yield* onEach<ScreenChange | StepAction<undefined>>(
    [SCREEN_CHANGED, SCREEN_CHANGED_BACK, start],
    function* (action) {
      const isStart = action.type === start;
      const screen = (action as ScreenChange).payload;
      const isPantry = screen?.screenName === 'PurchaseSearchContainer';
      if (!isPantry && !isStart) return;

      const {
        selectProductsIntroModalDisabled: isBeingRecorded,
        selectProductsIntroModalVisible: isAsking,
      } = yield* select(({ onboardingProps }: RootState) => onboardingProps);
      const isSetUp = isPantrySetUp();
      // The user may have joined another household since, or a housemate has filled the pantry.
      if (isAsking && (isSetUp || !isAdmin())) yield* put(selectProductsIntroModalVisible(false));
      if (!isAdmin()) return;

      const { skipIntroModal } = (screen?.params ?? {}) as { skipIntroModal?: boolean };
      // Recorded now, so that the pantry doesn't ask when it is empty one day.
      if (isSetUp && !isBeingRecorded) completeOnce('SELECT_PRODUCTS').catch(logError);
      if (!isSetUp && !isBeingRecorded) {
        yield* put(selectProductsIntroModalVisible(true));
      } else if (isStart) {
        navToTabs();
      } else if (!skipIntroModal) {
        yield* put(startOnboardingStep('PANTRY_INTRO'));
      }
    },
    navToTabs,
  );
}

export function* completeSelectProductsFlow() {
  yield* onEach<StepAction<{ navToTabs?: boolean; skipIntroModal?: boolean }>>(
    completeOnboardingStep('SELECT_PRODUCTS').type,
    function* ({ payload }) {
      yield* put(selectProductsIntroModalVisible(false));
      // The cached user doesn't contain this step yet, so the pantry would ask for the set-up
      // again.
      yield* put(disableSelectProductsIntroModal(true));
      if (payload?.navToTabs) {
        // The parameter must be passed with the navigation itself. Otherwise the pantry would open
        // without it and start its introduction.
        const { skipIntroModal } = payload;
        navToTabs('PurchaseSearchContainer', { skipIntroModal });
      }
      yield* call(() => completeOnce('SELECT_PRODUCTS'));
      yield* put(disableSelectProductsIntroModal(false));
    },
  );
}
