import type { ReactNode } from 'react';
import { closeModal, openAdditionalModal, openModal, openOptionsModal } from '../actions';
import { startFlow } from '../store/testing';
import { rootTutorials } from './modalFlows';
import * as analytics from './track';

const SortModal = () => null;
const WrappedModal = () => null;
WrappedModal.displayName = 'withUser(Connect(SortModal))';

test.each<[string, ReactNode, object[]]>([
  ['a component', <SortModal key="modal" />, [{ title: 'SortModal' }]],
  ['a wrapped one', <WrappedModal key="modal" />, [{ title: 'SortModal' }]],
  ['plain text', 'Done', [{}]],
  ['nothing', undefined, []],
])('a modal that shows %s', (_, content, sent) => {
  const track = jest.spyOn(analytics, 'track').mockReset();
  const store = startFlow(rootTutorials);
  for (const open of [openModal, openAdditionalModal, openOptionsModal]) {
    store.dispatch(open({ content }));
    store.dispatch(closeModal());
  }
  const events = sent.map(properties => ['OPEN_MODAL', properties]);
  expect(track.mock.calls).toEqual([...events, ...events, ...events]);
});
