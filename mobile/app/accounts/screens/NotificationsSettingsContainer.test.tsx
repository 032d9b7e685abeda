import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/common/testing';
import { client } from '../../core/graphql/client';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa, rosa } from '../../core/user/testing';
import { NotificationsSettingsContainer } from './NotificationsSettingsContainer';

jest.spyOn(client, 'query').mockResolvedValue({ data: undefined } as never);

const OFF = {
  newPurchasesEmailEnabled: false,
  expiringPurchasesEmailEnabled: false,
  productUpdatesEmailEnabled: false,
  onboardingTipsEmailEnabled: false,
  newPurchasesEnabled: false,
  expiringPurchases: false,
};
const stored = {
  ...OFF,
  dinnerNowWeekdays: [6, 0],
  scheduleMealPlanDayOfWeek: 6,
  scheduleMealPlanHour: 10,
};
const notificationpreferencesSet = { edges: [{ node: stored }] };

async function open(update: () => Promise<unknown>) {
  knowRosa({ notificationpreferencesSet });
  const props = {
    updateNotificationPreferencesMutation: jest.fn(update),
    userQuery: { data: { me: { ...rosa, notificationpreferencesSet } } },
    notificationsEnabled: true,
    mealPlannerNotificationsEnabled: true,
    scheduleMealPlanDayOfWeek: 6,
    scheduleMealPlanHour: 10,
  };
  await renderWithStore(screenWith(NotificationsSettingsContainer, props));
  return props.updateNotificationPreferencesMutation;
}

const flip = (name: string) => fireEvent(screen.getByLabelText(name), 'valueChange', true);

test('a second switch does not undo the first, and the reminder stays out of it', async () => {
  let answer = () => {};
  const answered = new Promise<void>(resolve => {
    answer = resolve;
  });
  const update = await open(() => answered);
  screen.getByText('SUNDAY 10:00 AM');
  await flip('New Purchases, E-mails');
  await flip('Product Updates, E-mails');
  answer();
  await act(settled);
  expect(update).toHaveBeenLastCalledWith({
    ...OFF,
    dinnerNowWeekdays: [6, 0],
    newPurchasesEmailEnabled: true,
    productUpdatesEmailEnabled: true,
  });
});

test('a switch that was not saved goes back', async () => {
  const showNetworkErrorToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  await open(async () => {
    throw new Error('Network request failed');
  });
  await flip('Product Updates, E-mails');
  await act(settled);
  expect(screen.getByLabelText('Product Updates, E-mails').props.value).toBe(false);
  expect(showNetworkErrorToast).toHaveBeenCalled();
});
