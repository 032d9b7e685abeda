import { type ComponentType, isValidElement, type ReactNode } from 'react';
import { call, takeEvery } from 'typed-redux-saga';
import { isConnectedToNetwork } from '../../platform/services/network';
import {
  OPEN_ADDITIONAL_MODAL,
  OPEN_MODAL,
  OPEN_OPTIONS_MODAL,
  SAD_TOAST_SHOWN,
} from '../actions/actionTypes';
import type { openAdditionalModal, openModal, openOptionsModal } from '../actions/modalActions';
import type { SadToastErrorType, sadToastShown } from '../actions/sessionActions';
import { onEach } from '../store/onEach';
import { track } from './track';

const getComponentName = (content: ReactNode) => {
  if (!isValidElement(content) || typeof content.type === 'string') return undefined;
  const { displayName, name = '' } = content.type as ComponentType;
  // Minified builds shorten function names to one or two letters, which say nothing.
  return displayName || (name.length > 2 ? name : undefined);
};

/** Turns "withUser(Connect(SortModal))" into "SortModal". */
const withoutWrappers = (name: string) => [...name.matchAll(/\((\w+)\)/g)].at(-1)?.[1] ?? name;

type OpeningAction = ReturnType<
  typeof openModal | typeof openAdditionalModal | typeof openOptionsModal
>;

function trackOpenedModal({ payload: { content } }: OpeningAction) {
  if (!content) return;
  const name = getComponentName(content);
  track('OPEN_MODAL', name ? { title: withoutWrappers(name) } : {});
}

function* trackOpenModalEvent() {
  yield* takeEvery([OPEN_MODAL, OPEN_ADDITIONAL_MODAL, OPEN_OPTIONS_MODAL], trackOpenedModal);
}

/** Tells whether a failed sign-in was caused by the user's connection or by the back end. */
async function classifyError(type: SadToastErrorType): Promise<SadToastErrorType | undefined> {
  if (type === 'APP_CRASH_ERROR') return type;
  if (type !== 'LOGIN_ERROR') return undefined;
  const isConnected = await isConnectedToNetwork().catch(() => false);
  return isConnected ? 'SERVER_NETWORK_ERROR' : 'CLIENT_NETWORK_ERROR';
}

export function* sadToastLogFlow() {
  yield* onEach<ReturnType<typeof sadToastShown>>(SAD_TOAST_SHOWN, function* ({ payload }) {
    const kind = yield* call(classifyError, payload.type);
    if (kind) track('SAD_TOAST', { screen_name: kind, error: String(payload.error) });
  });
}

export function* rootTutorials() {
  yield* trackOpenModalEvent();
}
