import { CombinedGraphQLErrors } from '@apollo/client';
import { answerTo } from '../data/testing';
import { settled } from '../store/testing';
import { ToastService } from '../toast/toastService';
import { changeSettings, preferencesOf } from './changeSettings';
import { knownUser } from './currentUser';
import { knowRosa, knowRosasSettings, rosasHousehold } from './testing';
import {
  UPDATE_HOUSEHOLD_MUTATION,
  UPDATE_NOTIFICATION_PREFERENCES_MUTATION,
  USER_QUERY,
  USER_SETTING_MUTATION,
} from './userCatalog';

const save = answerTo(USER_SETTING_MUTATION, { userSettingMutation: { success: true } });
const saveHousehold = answerTo(UPDATE_HOUSEHOLD_MUTATION);
const savePreferences = answerTo(UPDATE_NOTIFICATION_PREFERENCES_MUTATION);
const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();

beforeEach(() => jest.clearAllMocks());

test('a changed setting shows at once, is sent without the others, and outlives an older answer', async () => {
  knowRosasSettings({ unitSystem: 'CUSTOMARY' });
  changeSettings('userSetting', { unitSystem: 'METRIC' });
  knowRosasSettings({ unitSystem: 'CUSTOMARY' });
  expect(knownUser()?.userSetting?.unitSystem).toBe('METRIC');
  await settled();
  expect(save.mock.calls).toMatchObject([[{ unitSystem: 'METRIC' }]]);
  expect(save.mock.calls[0][0]).not.toHaveProperty('purchaseSortType');
  expect(knownUser()?.userSetting?.unitSystem).toBe('METRIC');
});

test('a refused substitution level returns to the stored one, with the back end’s message', async () => {
  const errors = [{ message: 'Levels go from 1 to 5', extensions: { code: 'BAD_REQUEST' } }];
  saveHousehold.mockRejectedValueOnce(new CombinedGraphQLErrors({ errors }));
  knowRosa({ household: rosasHousehold });
  changeSettings('household', { substitutionLevel: 9 });
  expect(knownUser()?.household?.substitutionLevel).toBe(9);
  await settled();
  expect(knownUser()?.household?.substitutionLevel).toBe(3);
  expect(told.mock.calls).toEqual([['Levels go from 1 to 5']]);
});

test('of the weekdays for e-mails, only those that were pressed are sent', async () => {
  const node = { ...preferencesOf(null), dinnerNowWeekdays: [1, 2] };
  const withDays = { notificationpreferencesSet: { edges: [{ node }] } };
  knowRosa(withDays);
  answerTo(USER_QUERY, { me: { id: '1' } });
  changeSettings('notifications', { dinnerNowWeekdays: [2, 5] });
  expect(preferencesOf(knownUser()).dinnerNowWeekdays).toEqual([2, 5]);
  await settled();
  expect(savePreferences.mock.calls).toMatchObject([
    [{ addedWeekdays: [5], removedWeekdays: [1] }],
  ]);
});
