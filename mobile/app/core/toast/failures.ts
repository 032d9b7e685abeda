import { CombinedGraphQLErrors } from '@apollo/client';
import { logError } from '../logging/log';
import { ToastService } from './toastService';

type Outcome = { success: boolean; message?: string | null };

/** The back end understood the request and said no; its message is meant for the user. */
export class Refusal extends Error {
  constructor(reason?: string | null) {
    super(reason ?? undefined);
  }
}

/** Throws when the back end answered without success. */
export function expectSuccess(outcome?: Outcome | null) {
  if (!outcome?.success) throw new Refusal(outcome?.message);
}

/** Codes of the errors whose message the back end wrote for the user. */
const TOLD_CODES: unknown[] = ['BAD_REQUEST', 'NOT_FOUND'];

/** The end of a session has its own alert, and leads to the first screen. */
const endsSession = (error: unknown) =>
  CombinedGraphQLErrors.is(error) &&
  error.errors.some(({ extensions }) => extensions?.code === 'UNAUTHENTICATED');

/**
 * What the back end says when it has clearly refused, maybe nothing. Undefined for all else: a lost
 * connection or an error of the back end's own may be over soon.
 */
export function reasonOf(error: unknown) {
  if (error instanceof Refusal) return error.message;
  if (!CombinedGraphQLErrors.is(error)) return undefined;
  return error.errors.find(({ extensions }) => TOLD_CODES.includes(extensions?.code))?.message;
}

/** Tells the user, also over a modal, why something was not done: the reason given, else the network. */
export function showFailure(error: unknown) {
  logError(error);
  if (endsSession(error)) return;
  const reason = reasonOf(error);
  if (reason) ToastService.showToastInModal(reason);
  else ToastService.showNetworkErrorToast();
}
