import type { ReactNode } from 'react';
import * as network from '../../platform/services/network';
import {
  closeModal,
  openAdditionalModal,
  openModal,
  openOptionsModal,
} from '../actions/modalActions';
import { sadToastShown } from '../actions/sessionActions';
import { settled, startFlow } from '../store/testing';
import * as analytics from './track';
import { rootTutorials, sadToastLogFlow } from './trackingFlows';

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

test.each([
  ['LOGIN_ERROR', true, 'SERVER_NETWORK_ERROR'],
  ['LOGIN_ERROR', false, 'CLIENT_NETWORK_ERROR'],
  ['APP_CRASH_ERROR', true, 'APP_CRASH_ERROR'],
] as const)('%s with a network %p counts as %s', async (type, isConnected, kind) => {
  jest.spyOn(network, 'isConnectedToNetwork').mockResolvedValue(isConnected);
  const track = jest.spyOn(analytics, 'track').mockReset();
  startFlow(sadToastLogFlow).dispatch(sadToastShown({ type, error: new Error('no answer') }));
  await settled();
  expect(track.mock.calls).toEqual([
    ['SAD_TOAST', { screen_name: kind, error: 'Error: no answer' }],
  ]);
});
