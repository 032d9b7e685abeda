import { act, cleanup, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/common/testing';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa, rosa } from '../../core/user/testing';
import { USER_QUERY } from '../../core/user/userCatalog';
import { NotificationsSettingsContainer } from './NotificationsSettingsContainer';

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
const userWith = (node: typeof stored) => ({
  ...rosa,
  notificationpreferencesSet: { edges: [{ node }] },
});

/** Starts a back end that stores the preferences it receives once `update` has resolved. */
function startBackEnd(update: () => Promise<unknown>) {
  let kept = stored;
  knowRosa(userWith(kept));
  answerTo(USER_QUERY).mockImplementation(async () => ({ me: userWith(kept) }));
  return jest.fn(async (changes: object) => {
    await update();
    kept = { ...kept, ...changes };
  });
}

const open = (updateNotificationPreferencesMutation: jest.Mock) =>
  renderWithStore(
    screenWith(NotificationsSettingsContainer, {
      updateNotificationPreferencesMutation,
      userQuery: { data: { me: userWith(stored) } },
      notificationsEnabled: true,
      mealPlannerNotificationsEnabled: true,
      scheduleMealPlanDayOfWeek: 6,
      scheduleMealPlanHour: 10,
    }),
  );

const flip = (name: string) => fireEvent(screen.getByLabelText(name), 'valueChange', true);

test.each([
  ['at once', async () => {}],
  [
    'after the screen was left and opened again',
    async (update: jest.Mock) => {
      await cleanup();
      await open(update);
    },
  ],
])(
  'a second switch %s does not undo the first, and the reminder stays out of it',
  async (_, meanwhile) => {
    let answer = () => {};
    const answered = new Promise<void>(resolve => {
      answer = resolve;
    });
    const update = startBackEnd(() => answered);
    await open(update);
    screen.getByText('SUNDAY 10:00 AM');
    await flip('New Purchases, E-mails');
    await meanwhile(update);
    await flip('Product Updates, E-mails');
    answer();
    await act(settled);
    expect(update).toHaveBeenLastCalledWith({
      ...OFF,
      dinnerNowWeekdays: [6, 0],
      newPurchasesEmailEnabled: true,
      productUpdatesEmailEnabled: true,
    });
  },
);

test('a switch that couldn’t be saved returns to its former state', async () => {
  const showNetworkErrorToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  await open(
    startBackEnd(async () => {
      throw OFFLINE;
    }),
  );
  await flip('Product Updates, E-mails');
  await act(settled);
  expect(screen.getByLabelText('Product Updates, E-mails').props.value).toBe(false);
  expect(showNetworkErrorToast).toHaveBeenCalled();
});
