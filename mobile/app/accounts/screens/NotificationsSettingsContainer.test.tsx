import { act, cleanup, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa, rosa } from '../../core/user/testing';
import { UPDATE_NOTIFICATION_PREFERENCES_MUTATION } from '../../core/user/updateUser';
import { USER_QUERY } from '../../core/user/userCatalog';
import * as permissions from '../../core/utils/notificationPermissions';
import NotificationsSettingsContainer from './NotificationsSettingsContainer';

jest.spyOn(permissions, 'hasNotificationPermissions').mockResolvedValue(true);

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

/** A back end that stores the preferences it receives once `update` has resolved. */
function startBackEnd(update: () => Promise<unknown>) {
  let kept = stored;
  knowRosa(userWith(kept));
  answerTo(USER_QUERY).mockImplementation(async () => ({ me: userWith(kept) }));
  return answerTo(UPDATE_NOTIFICATION_PREFERENCES_MUTATION).mockImplementation(async changes => {
    await update();
    kept = { ...kept, ...(changes as Partial<typeof stored>) };
    return {};
  });
}

async function open() {
  await renderWithStore(screenWith(NotificationsSettingsContainer, {}));
  await screen.findByText('SUNDAY 10:00 AM');
}

const flip = (name: string) => fireEvent(screen.getByLabelText(name), 'valueChange', true);

test.each([
  ['at once', async () => {}],
  [
    'after the screen was left and opened again',
    async () => {
      await cleanup();
      await open();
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
    await open();
    await flip('New Purchases, E-mails');
    await meanwhile();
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
  startBackEnd(async () => {
    throw OFFLINE;
  });
  await open();
  await flip('Product Updates, E-mails');
  await act(settled);
  expect(screen.getByLabelText('Product Updates, E-mails').props.value).toBe(false);
  expect(showNetworkErrorToast).toHaveBeenCalled();
});
