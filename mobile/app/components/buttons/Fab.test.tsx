import { act, fireEvent, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { openShowcaseModal } from '../../core/actions/modalActions';
import { knowRosa } from '../../core/user/testing';
import { renderWithStore } from '../testing';
import { Fab } from './Fab';

const TEXT = 'Try the new receipt scanner';

type Measure = (answer: (x: number, y: number, width: number, height: number) => void) => void;
const elements = View.prototype as unknown as { measureInWindow: jest.MockedFunction<Measure> };
beforeEach(() => elements.measureInWindow.mockImplementation(answer => answer(300, 590, 56, 56)));

const open = async (props: Partial<Parameters<typeof Fab>[0]>) => {
  const store = await renderWithStore(
    <Fab accessibilityLabel="Add" tooltipTutorialText={TEXT} {...props} />,
  );
  const button = screen.getByLabelText('Add');
  if (button.props.onLayout) await fireEvent(button, 'layout');
  const anchor = screen.queryByTestId('tooltip-anchor');
  if (anchor) await fireEvent(anchor, 'layout');
  return store;
};

test('a button without a tooltip stores nothing', async () => {
  const onPress = jest.fn();
  const store = await open({ onPress });
  await fireEvent.press(screen.getByLabelText('Add'));
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(store.getState().tooltip.tooltipIdsShown).toEqual({});
});

test.each([
  [2, false],
  [3, true],
])('in session %d a tooltip for the third one shows: %p', async (sessionCount, isShown) => {
  knowRosa({ sessionCount });
  await open({ tooltipId: 'scan', tooltipTutorialMinSessions: 3 });
  expect(!!screen.queryByText(TEXT)).toBe(isShown);
});

test('a guided tour hides the tooltip, as it has its own', async () => {
  const store = await open({ tooltipId: 'scan' });
  await act(async () => store.dispatch(openShowcaseModal({ content: 'Tap here' })));
  expect(screen.queryByText(TEXT)).toBeNull();
});

test.each([
  ['its tooltip', () => screen.getByText(TEXT), 0],
  ['itself', () => screen.getByLabelText('Add'), 1],
])('a press on %s ends the tooltip for good', async (_, target, presses) => {
  const onPress = jest.fn();
  const store = await open({ onPress, tooltipId: 'scan' });
  await fireEvent.press(target());
  expect(onPress).toHaveBeenCalledTimes(presses);
  expect(screen.queryByText(TEXT)).toBeNull();
  expect(store.getState().tooltip.tooltipIdsShown).toEqual({ scan: true });
});
