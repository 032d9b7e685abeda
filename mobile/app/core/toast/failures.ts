import { CombinedGraphQLErrors } from '@apollo/client';
import { logError } from '../logging/log';
import { isOffline } from '../utils/offline';
import { ToastService } from './toastService';

type Outcome = { success: boolean; message?: string | null };

/** The back end refused the request. Its message is meant for the user. */
export class Refusal extends Error {
  /** Whether the reason is that somebody has deleted the record. */
  readonly isGone: boolean;

  constructor(reason?: string | null, isGone = false) {
    super(reason ?? undefined);
    this.isGone = isGone;
  }
}

/** Throws when the back end answered that the change failed. */
export function expectSuccess(outcome?: Outcome | null) {
  if (!outcome?.success) throw new Refusal(outcome?.message);
}

/** The codes of errors whose message is written for the user. */
const TOLD_CODES: unknown[] = ['BAD_REQUEST', 'NOT_FOUND'];

/** The server can't do it now: its disk is full, or somebody has asked for too much. */
const UNAVAILABLE = 'UNAVAILABLE';

/** An expired session shows its own alert and returns to the first screen. */
export const endsSession = (error: unknown) =>
  CombinedGraphQLErrors.is(error) &&
  error.errors.some(({ extensions }) => extensions?.code === 'UNAUTHENTICATED');

/**
 * Returns the back end's message if it refused the request; the message may be empty. Returns
 * undefined for other errors, such as a lost connection, after which a new try may succeed.
 */
export const reasonOf = (error: unknown) =>
  error instanceof Refusal ? error.message : messageWithCode(TOLD_CODES, error);

function messageWithCode(codes: readonly unknown[], error: unknown) {
  if (!CombinedGraphQLErrors.is(error)) return undefined;
  return error.errors.find(({ extensions }) => codes.includes(extensions?.code))?.message;
}

/**
 * Returns what the back end says about a failure, also if a later try may succeed. Returns
 * undefined if it says nothing.
 */
export const messageOf = (error: unknown) =>
  reasonOf(error) || messageWithCode([UNAVAILABLE], error);

/** Returns why data couldn't be read, or undefined if the user can't be told more. */
export const whyUnread = (error: unknown) => (isOffline(error) ? 'No connection' : reasonOf(error));

/**
 * Shows the reason of a failure, or else the network message. The toast also appears over a modal.
 */
export function showFailure(error: unknown) {
  logError(error);
  if (endsSession(error)) return;
  const reason = messageOf(error);
  if (reason) ToastService.showToastInModal(reason);
  else ToastService.showNetworkErrorToast();
}
