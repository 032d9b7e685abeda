import { fireEvent, screen } from '@testing-library/react-native';
import { useSelector } from 'react-redux';
import { pass, renderWithStore, screenWith } from '../../components/common/testing';
import { client } from '../../core/graphql/client';
import type { RootState } from '../../core/store/state';
import { knowRosa } from '../../core/user/testing';
import MealPlannerReminder from './MealPlannerReminderContainer';

const SUNDAY_AT_TEN = {
  expiringPurchases: false,
  newPurchasesEnabled: false,
  newPurchasesEmailEnabled: false,
  dinnerNowWeekdays: null,
  scheduleMealPlanDayOfWeek: 6,
  scheduleMealPlanHour: 10,
  onboardingTipsEmailEnabled: false,
  productUpdatesEmailEnabled: false,
  expiringPurchasesEmailEnabled: false,
};

const OpenSheet = () => useSelector(({ modal }: RootState) => modal.optionsModal.content);

const turnOff = () => fireEvent(screen.getByLabelText('Enabled'), 'valueChange', false);

async function chooseFriday() {
  await fireEvent.press(screen.getByText('Day of the Week'));
  await fireEvent.press(screen.getByText('Friday'));
}

test.each([
  ['switched off is cleared', turnOff, { day: -1, hour: -1 }],
  ['moved to another day keeps its hour', chooseFriday, { day: 4, hour: 10 }],
])('a reminder that is %s', async (_, change, { day, hour }) => {
  jest.useFakeTimers();
  jest.spyOn(client, 'query').mockResolvedValue({ data: undefined } as never);
  const mutate = jest
    .spyOn(client, 'mutate')
    .mockReset()
    .mockResolvedValue({ data: {} } as never);
  knowRosa({ notificationpreferencesSet: { edges: [{ node: SUNDAY_AT_TEN }] } });
  const store = await renderWithStore(
    <>
      {screenWith(MealPlannerReminder, {})}
      <OpenSheet />
    </>,
  );
  await change();
  await pass(1000);
  expect(mutate.mock.calls.map(([{ variables }]) => variables)).toEqual([
    { scheduleMealPlanDayOfWeek: day, scheduleMealPlanHour: hour },
  ]);
  expect(store.getState().modal.additionalModals).toEqual([]);
});
