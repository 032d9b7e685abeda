import { fireEvent, screen } from '@testing-library/react-native';
import { ANSWERS } from 'backend/schema/answers';
import { pass, renderWithStore, SheetHost } from '../components/testing';
import { answerTo, OFFLINE } from '../core/data/testing';
import { LOCATION_MUTATION, LOCATION_QUERY } from '../core/location/locationCatalog';
import { NavigationService } from '../core/navigation/navigationService';
import { ToastService } from '../core/toast/toastService';
import { useZipCode } from './useZipCode';

const mockIsFocused = jest.fn(() => true);
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => mockIsFocused(),
}));

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
});
afterEach(() => {
  jest.useRealTimers();
});

function Waiting() {
  useZipCode();
  return null;
}

test.each([
  ['doesn’t exist', async () => ({ locationMutation: { message: ANSWERS.unknownZipCode } })],
  ['can’t be saved', () => Promise.reject(OFFLINE)],
])(
  'a screen that waits for a ZIP code closes with the question, also if the first one %s',
  async (_, answer) => {
    jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
    answerTo(LOCATION_QUERY, { location: null });
    answerTo(LOCATION_MUTATION).mockImplementation(answer as never);
    const goBack = jest.spyOn(NavigationService, 'goBack').mockReturnValue();
    goBack.mockClear();
    await renderWithStore(
      <>
        <Waiting />
        <SheetHost />
      </>,
    );
    await pass(100);
    await fireEvent.changeText(screen.getByLabelText('ZIP code'), '00000');
    await fireEvent.press(screen.getByText('Save'));
    await pass(2000);
    expect(goBack).not.toHaveBeenCalled();
    await fireEvent.press(screen.getAllByLabelText('Close')[0]);
    expect(goBack).toHaveBeenCalledTimes(1);
  },
);

test('the question waits until the screen is in sight, because the household may change before', async () => {
  answerTo(LOCATION_QUERY, { location: null });
  mockIsFocused.mockReturnValue(false);
  await renderWithStore(
    <>
      <Waiting />
      <SheetHost />
    </>,
  );
  await pass(100);
  expect(screen.queryByLabelText('ZIP code')).toBeNull();
});
