import { act, fireEvent, screen } from '@testing-library/react-native';
import { Animated, Text } from 'react-native';
import {
  closeAdditionalModal,
  closeModal,
  lockShowcaseModal,
  openAdditionalModal,
  openModal,
  openOptionsModal,
} from '../../core/actions/modalActions';
import { closeSheet, openSheet, openSheetAbove, useSheet } from '../../core/sheets';
import * as backButton from '../../platform/keysAndFocus/backButton';
import { pass, renderWithStore } from '../testing';
import { BottomPanel } from './BottomPanel';
import { LoadingModal } from './LoadingModal';
import { ModalGeneric } from './ModalGeneric';
import { ModalOptions } from './ModalOptions';
import { ModalShowcase } from './ModalShowcase';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const LEAVES_MS = 250;

async function openHosts() {
  const leaving: (() => void)[] = [];
  const store = await renderWithStore(
    <>
      <ModalOptions
        modalAnimatedValue={new Animated.Value(0)}
        // Calls back also when the next animation interrupts this one, as the real function does.
        zoomInBackground={whenDone => {
          setTimeout(() => whenDone?.(), LEAVES_MS);
          leaving.push(() => whenDone?.());
        }}
        zoomOutBackground={() => {
          for (const cutShort of leaving.splice(0)) cutShort();
        }}
      />
      <ModalGeneric />
      <ModalShowcase />
    </>,
  );
  const dispatch = (...actions: Parameters<typeof store.dispatch>[0][]) =>
    act(async () => {
      for (const action of actions) store.dispatch(action);
    });
  return dispatch;
}

const content = (text: string) => <Text>{text}</Text>;

test('a sheet shows its content until it has closed, but its buttons no longer react', async () => {
  const dispatch = await openHosts();
  const choose = jest.fn();
  await dispatch(openOptionsModal({ content: <Text onPress={choose}>First</Text> }));
  await fireEvent.press(screen.getByText('First'));
  await dispatch(closeModal());
  await fireEvent.press(screen.getByText('First'));
  expect(choose).toHaveBeenCalledTimes(1);
  await pass(LEAVES_MS);
  expect(screen.queryByText('First')).toBeNull();
});

test('a sheet that opens while the last one closes stays open', async () => {
  const dispatch = await openHosts();
  await dispatch(openOptionsModal({ content: content('First') }));
  await dispatch(closeModal());
  await pass(100);
  await dispatch(openOptionsModal({ content: content('Second') }));
  await pass(1000);
  expect(screen.getByText('Second')).toBeTruthy();
  expect(screen.queryByText('First')).toBeNull();
});

test('the back button closes a sheet, but neither the main modal nor what must not be interrupted', async () => {
  const listeners: (() => boolean)[] = [];
  jest.spyOn(backButton, 'onBackButton').mockImplementation(listener => {
    listeners.push(listener);
    return () => listeners.splice(listeners.indexOf(listener), 1);
  });
  const dispatch = await openHosts();
  const panel = (text: string) => (
    <BottomPanel onPressOutside={closeSheet}>{content(text)}</BottomPanel>
  );

  for (const [open, text, stays] of [
    [openOptionsModal({ content: <LoadingModal text="COPYING RECIPE..." /> }), /COPYING/, true],
    [openOptionsModal({ content: content('Copied') }), 'Copied', false],
    [openModal({ content: panel('Import Recipe') }), 'Import Recipe', true],
    [openAdditionalModal({ content: panel('Choose a store') }), 'Choose a store', false],
  ] as const) {
    await dispatch(open);
    await act(async () => expect(listeners.at(-1)?.()).toBe(true));
    await pass(LEAVES_MS);
    expect(!!screen.queryByText(text)).toBe(stays);
  }
});

test('a picker closes first, then the modal below it', async () => {
  const dispatch = await openHosts();
  await dispatch(openModal({ content: content('Modal') }));
  await dispatch(openAdditionalModal({ id: 'picker', content: content('Picker') }));
  await dispatch(closeAdditionalModal('picker'));
  expect(screen.queryByText('Picker')).toBeNull();
  expect(screen.getByText('Modal')).toBeTruthy();
  await dispatch(closeAdditionalModal());
  await pass(LEAVES_MS);
  expect(screen.queryByText('Modal')).toBeNull();
});

test('a modal that is opened again while it closes stays open', async () => {
  const dispatch = await openHosts();
  await dispatch(openModal({ content: content('First') }));
  await pass(300);
  await dispatch(closeModal());
  await pass(100);
  await dispatch(openModal({ content: content('Second') }));
  await pass(1000);
  expect(screen.getByText('Second')).toBeTruthy();
});

test('a tour blocks touches between its steps, and a sheet allows them again', async () => {
  const dispatch = await openHosts();
  await dispatch(lockShowcaseModal());
  expect(screen.getByTestId('touch-lock')).toBeTruthy();
  await dispatch(openOptionsModal({ content: content('Sheet') }));
  expect(screen.queryByTestId('touch-lock')).toBeNull();
});

/** A sheet that waits for an answer, and then closes or opens the next sheet. */
function Asking({ answer }: { answer: Promise<'close' | 'next'> }) {
  const { closeSheet, openSheet } = useSheet();
  const go = (outcome: string) =>
    outcome === 'close' ? closeSheet() : openSheet(content('Next question'));
  return <Text onPress={() => void answer.then(go)}>Ask</Text>;
}

test.each([
  ['close', 'another sheet', openSheet, ['Review']],
  ['next', 'another sheet', openSheet, ['Review']],
  ['close', 'a sheet above it', openSheetAbove, ['Review']],
  ['next', 'a sheet above it', openSheetAbove, ['Review']],
  ['close', 'nothing else', () => {}, []],
  ['next', 'nothing else', () => {}, ['Next question']],
  ['next', 'nothing any more', closeSheet, []],
] as const)('a late answer (%s) finds %s open', async (answer, _, openOther, left) => {
  await openHosts();
  let arrive = (_answer: 'close' | 'next') => {};
  const late = new Promise<'close' | 'next'>(resolve => {
    arrive = resolve;
  });
  await act(async () => openSheet(<Asking answer={late} />));
  await fireEvent.press(screen.getByText('Ask'));
  await act(async () => openOther(content('Review')));
  await act(async () => arrive(answer));
  await pass(1000);
  const shown = ['Ask', 'Review', 'Next question'].filter(text => screen.queryByText(text));
  expect(shown).toEqual(left);
});
