import { type ComponentType, isValidElement, type ReactNode } from 'react';
import { takeEvery } from 'typed-redux-saga';
import { OPEN_ADDITIONAL_MODAL, OPEN_MODAL, OPEN_OPTIONS_MODAL } from '../actions/actionTypes';
import type { openAdditionalModal, openModal, openOptionsModal } from '../actions/modalActions';
import { track } from './track';

const getComponentName = (content: ReactNode) => {
  if (!isValidElement(content) || typeof content.type === 'string') return undefined;
  const { displayName, name = '' } = content.type as ComponentType;
  // Minified builds leave a function a letter or two, which would tell nothing.
  return displayName || (name.length > 2 ? name : undefined);
};

/** "withUser(Connect(SortModal))" is the SortModal. */
const withoutWrappers = (name: string) => [...name.matchAll(/\((\w+)\)/g)].at(-1)?.[1] ?? name;

type OpeningAction = ReturnType<
  typeof openModal | typeof openAdditionalModal | typeof openOptionsModal
>;

function trackOpenedModal({ payload: { content } }: OpeningAction) {
  if (!content) return;
  const name = getComponentName(content);
  track('OPEN_MODAL', name ? { title: withoutWrappers(name) } : {});
}

export function* trackOpenModalEvent() {
  yield* takeEvery([OPEN_MODAL, OPEN_ADDITIONAL_MODAL, OPEN_OPTIONS_MODAL], trackOpenedModal);
}

export function* rootTutorials() {
  yield* trackOpenModalEvent();
}
