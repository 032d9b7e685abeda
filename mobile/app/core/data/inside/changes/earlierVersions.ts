import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { parse } from 'graphql';
import { appStore } from '../../../store/appStore';
import { addSlice } from '../../../store/state';
import { changeOfRecordFields } from '../requests/shownChange';
import { defineChange, kindNamed } from './changeKinds';
import { allUnsent, madeChange } from './unsentChanges';

// Versions before 2027 stored unsent changes in two other places. These can go when none of
// them is in use any more.

type Made = { key: string; madeAt: number };
type Sent = { mutation: string; variables: OperationVariables; shown: Record<string, object> };

const MOVED_CHANGES = 'MOVED_CHANGES';

/** Holds what an earlier version has stored, until it has moved to the queue. */
const formerSlice = <Data>(slice: string, field: string) =>
  addSlice<Record<string, readonly (Made & Data)[]>, { type: string }>(
    slice,
    (state, { type }) => (!state || type === MOVED_CHANGES ? { [field]: [] } : state),
    [field],
  );

const getListChanges = formerSlice<object>('listChanges', 'unsent');
const getSentChanges = formerSlice<Sent>('unansweredChanges', 'changes');

const SENT_BY_EARLIER_VERSION = defineChange<Sent>({
  name: 'sent by an earlier version',
  recordIds: ({ shown }) => Object.keys(shown),
  show: changes => changes.map(({ shown }) => changeOfRecordFields(new Map(Object.entries(shown)))),
  send: async ({ mutation, variables }, post) => {
    await post(parse(mutation) as TypedDocumentNode<{ answer: object }>, variables);
    return {};
  },
});

/**
 * Brings what waits since an earlier version into today's form, so that it can be shown and sent.
 */
export function updateEarlierChanges() {
  moveEarlierChanges();
  for (const change of allUnsent()) {
    const data = kindNamed(change.kind)?.fromEarlierVersion?.(change.data) ?? change.data;
    if (data !== change.data) appStore.dispatch(madeChange({ ...change, data }, change.key));
  }
}

function moveEarlierChanges() {
  const list = getListChanges(appStore.getState()).unsent;
  const sent = getSentChanges(appStore.getState()).changes;
  if (list.length + sent.length === 0) return;
  for (const { key, madeAt, ...data } of list) {
    appStore.dispatch(madeChange({ key, madeAt, kind: 'list', data }));
  }
  for (const { key, madeAt, ...data } of sent) {
    appStore.dispatch(madeChange({ key, madeAt, kind: SENT_BY_EARLIER_VERSION.name, data }));
  }
  appStore.dispatch({ type: MOVED_CHANGES });
}
