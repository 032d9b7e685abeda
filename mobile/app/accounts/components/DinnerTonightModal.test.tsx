import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderSheet } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import { preferencesOf } from '../../core/user/changeSettings';
import { knowRosa, rosa } from '../../core/user/testing';
import { UPDATE_NOTIFICATION_PREFERENCES_MUTATION } from '../../core/user/userCatalog';
import { DinnerTonightModal } from './DinnerTonightModal';

const save = answerTo(UPDATE_NOTIFICATION_PREFERENCES_MUTATION);

beforeEach(() => save.mockClear());

test('the chosen days are sent, even if the user leaves without "Done"', async () => {
  knowRosa();
  await renderSheet(<DinnerTonightModal />);
  for (const day of ['SUN', 'TUE', 'MON', 'TUE']) await fireEvent.press(screen.getByText(day));
  await fireEvent.press(screen.getByTestId('outside'));
  await act(settled);
  expect(save.mock.calls).toMatchObject([[{ addedWeekdays: [0, 6], removedWeekdays: [] }]]);
});

test('a day that is chosen on another device meanwhile stays', async () => {
  knowRosa();
  await renderSheet(<DinnerTonightModal />);
  await fireEvent.press(screen.getByText('SUN'));
  await act(async () => {
    const node = { ...preferencesOf(rosa), dinnerNowWeekdays: [2] };
    knowRosa({ notificationpreferencesSet: { edges: [{ node }] } });
  });
  await fireEvent.press(screen.getByText('Done'));
  await act(settled);
  expect(save.mock.calls).toMatchObject([[{ addedWeekdays: [6], removedWeekdays: [] }]]);
});
