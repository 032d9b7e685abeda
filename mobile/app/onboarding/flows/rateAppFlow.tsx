import { call, put } from 'typed-redux-saga';
import { closeModal } from '../../core/actions/modalActions';
import { startOnboardingStep } from '../../core/actions/onboardingActions';
import { track } from '../../core/analytics/track';
import { HAS_RATED_APP_QUERY } from '../../core/analytics/usageCatalog';
import { readNow } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import {
  getCurrentOnboardingStatusWithInfo,
  recordCompletion,
} from '../../core/onboarding/onboardingProgress';
import { getShowcaseVisible } from '../../core/onboarding/showcase';
import { canPrompt } from '../../core/session/canPrompt';
import { duringSession } from '../../core/store/duringSession';
import { onEach } from '../../core/store/onEach';
import { knownUser } from '../../core/user/currentUser';
import dayjs from '../../core/utils/dayjs';
import type { RatingAnswer } from '../components/RateLarderixModal';
import { RateLarderixModal } from '../openFeedback';
import { sendRating } from '../sendRating';
import { askUser, type StepAction } from './askUser';

const DAYS_BETWEEN_QUESTIONS = 7;

/**
 * After an error, assumes that the user has rated the application, so that nobody is asked twice.
 */
const hasRated = () =>
  readNow(HAS_RATED_APP_QUERY).then(
    ({ hasRatedApp }) => hasRatedApp ?? true,
    error => {
      logError(error);
      return true;
    },
  );

async function isDue() {
  const { rateApp } = getCurrentOnboardingStatusWithInfo();
  if (!rateApp?.completed) return (knownUser()?.sessionCount ?? 0) > 1;
  const days = dayjs().diff(rateApp.completedAt, 'day');
  return days > DAYS_BETWEEN_QUESTIONS && !(await hasRated());
}

/**
 * `analyticsAction` names what the user has just done. With `closeModal`, the open sheet is
 * replaced by the question, or closed if nothing is asked.
 */
type Occasion = { analyticsAction?: string; closeModal?: boolean };

/** After a success, sometimes asks the user how they like the application. */
export const rateAppFlow = () =>
  duringSession(() =>
    onEach<StepAction<Occasion>>(startOnboardingStep('RATE_APP').type, function* ({ payload }) {
      const isTime = yield* call(isDue);
      const mayAsk = payload?.closeModal ? !getShowcaseVisible() : canPrompt();
      if (!isTime || !mayAsk) {
        if (payload?.closeModal) yield* put(closeModal());
        return;
      }
      const answer = yield* askUser<RatingAnswer>(<RateLarderixModal />, 'RATE_APP');
      if (!answer?.payload) return;
      const { positive, dismiss, reason } = answer.payload;
      const extraData = JSON.stringify(answer.payload);
      yield* call(() => recordCompletion('RATE_APP', extraData));
      if (!dismiss) yield* call(sendRating, answer.payload);
      track('RATE_LARDERIX', {
        type: positive ? 'RATING_POSITIVE' : 'RATING_NEGATIVE',
        action: payload?.analyticsAction,
        reason,
      });
    }),
  );
