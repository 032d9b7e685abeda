import { completeOnce } from '../core/onboarding/onboardingProgress';
import { createReport } from '../core/reports/createReport';
import { ToastService } from '../core/toast/toastService';

type Rating = { positive?: boolean; reason?: string };

/** Whoever has written something hears that it has arrived. */
export async function sendRating({ positive, reason }: Rating) {
  const answer = await createReport({
    reportType: positive ? 'RATING_POSITIVE' : 'RATING_NEGATIVE',
    problem: 'RATE APP',
    detail: reason,
  });
  const isReceived = answer && answer !== 'waits';
  if (reason?.trim() && isReceived && answer.message) ToastService.showToast(answer.message);
}

/** Whoever has answered on the checklist isn't asked the same again after their next success. */
export async function sendRatingOfChecklist(rating: Rating) {
  await completeOnce('RATE_APP');
  await sendRating(rating);
}
