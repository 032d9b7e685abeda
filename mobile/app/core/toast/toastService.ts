import { appState } from '../../platform/services/appState';
import { logError } from '../logging/log';

export type ToastRequest = {
  /** Short bold lead-in, left of the message. */
  title?: string;
  /** The message. Only one toast with the same message is shown at a time. */
  subtitle: string;
  /** The label of the button. Without one, a touch hides the toast. */
  buttonText?: string;
  onPress?: () => void;
  /** Shown even while the main modal is visible. */
  inModal?: boolean;
  /**
   * How long the toast stays, in milliseconds. The pool uses its default when this is absent or 0.
   */
  toastTimeout?: number;
};

export type ToastPool = {
  show: (request: ToastRequest) => void;
  hideAll: () => void;
};

let pool: ToastPool | undefined;

const isSeen = () => appState.current() !== 'background';

/**
 * Phones also send changes in the background. What became of them is told when the user comes back.
 */
let unseen: readonly ToastRequest[] = [];
let isWaitingForUser = false;

function showUnseen() {
  if (!pool || !isSeen()) return;
  const requests = unseen;
  unseen = [];
  for (const request of requests) pool.show(request);
}

function keepUntilSeen(request: ToastRequest) {
  unseen = [...unseen, request];
  if (!isWaitingForUser) appState.onChange(showUnseen);
  isWaitingForUser = true;
}

/**
 * Registers the pool that shows the toasts, unless there is one already. Returns a function that
 * removes it.
 */
function setToastRef(ref: ToastPool) {
  pool ??= ref;
  showUnseen();
  return () => {
    if (pool === ref) pool = undefined;
  };
}

function withPool(run: (registeredPool: ToastPool) => void) {
  try {
    if (!pool) throw new Error('No toast pool is registered');
    run(pool);
  } catch (error) {
    logError(error);
  }
}

function showToastWithOptions(request: ToastRequest) {
  if (isSeen()) withPool(registeredPool => registeredPool.show(request));
  else keepUntilSeen(request);
}

const showToast = (subtitle: string, title?: string) => showToastWithOptions({ title, subtitle });

const showToastInModal = (subtitle: string, title?: string) =>
  showToastWithOptions({ title, subtitle, inModal: true });

const showToastWithAction = (
  subtitle: string,
  buttonText: string,
  onPress: () => void,
  title?: string,
  toastTimeout?: number,
) => showToastWithOptions({ title, subtitle, buttonText, onPress, toastTimeout });

const showToastInModalWithAction = (
  subtitle: string,
  buttonText: string,
  onPress: () => void,
  title?: string,
  toastTimeout?: number,
) => showToastWithOptions({ title, subtitle, buttonText, onPress, toastTimeout, inModal: true });

function showNetworkErrorToast() {
  // The connection may be back when the user is.
  if (isSeen()) showToastInModal('Lost network connection. Please, try again later.');
}

const showSavedLaterToast = () =>
  showToastInModal('No connection. Your changes will be saved when you’re back online.');

function hideToasts() {
  // Whoever signs in next mustn't read what became of another user's changes.
  unseen = [];
  withPool(registeredPool => registeredPool.hideAll());
}

export const ToastService = {
  setToastRef,
  showToast,
  showToastInModal,
  showToastWithAction,
  showToastInModalWithAction,
  showNetworkErrorToast,
  showSavedLaterToast,
  hideToasts,
};
