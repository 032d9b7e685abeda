import { logError } from '../logging/log';
import { ToastService } from './toastService';

type Outcome = { success: boolean; message?: string | null };

/** The back end understood the request and said no; its message is meant for the user. */
export class Refusal extends Error {}

/** Takes an answer without success as what it is: a failure. */
export function expectSuccess(outcome?: Outcome | null) {
  if (!outcome?.success) throw new Refusal(outcome?.message ?? undefined);
}

/** Tells the user why something was not done: the back end's reason, else the lost network. */
export function showFailure(error: unknown) {
  logError(error);
  if (error instanceof Refusal && error.message) ToastService.showToast(error.message);
  else ToastService.showNetworkErrorToast();
}
