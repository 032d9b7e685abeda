import { takeEvery } from 'typed-redux-saga';
import {
  LOGOUT,
  USER_SETTING_UPDATE_SKIPPED,
  USER_SETTING_UPDATED,
} from '../../core/actions/actionTypes';
import { updateHouseholdSetting, updateUserSetting } from '../../core/actions/settingsActions';
import { client } from '../../core/graphql/client';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import { sendPendingSaves } from '../../core/session/savesInOrder';
import { settled, startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa, rosasHousehold } from '../../core/user/testing';
import {
  UPDATE_HOUSEHOLD_MUTATION,
  USER_QUERY,
  USER_SETTING_MUTATION,
} from '../../core/user/userCatalog';
import { rootSettings } from './settingsFlows';

const SAVED = { userSettingMutation: { success: true } };
const save = answerTo(USER_SETTING_MUTATION, SAVED);
const saveHousehold = answerTo(UPDATE_HOUSEHOLD_MUTATION);
const showToast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
const showNetworkErrorToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

const useUnits = (value: string) => updateUserSetting({ name: 'unitSystem', value });
const customary = {
  id: '1',
  purchaseSortType: 'NAME',
  updatePantryPromptEnabled: true,
  disableSubstitutes: false,
  unitSystem: 'CUSTOMARY',
  rememberDietsAllergens: false,
};
let outcomes: string[];

function* listening() {
  yield* takeEvery([USER_SETTING_UPDATED, USER_SETTING_UPDATE_SKIPPED], ({ type }) => {
    outcomes.push(type);
  });
  yield* rootSettings();
}

const shownUnits = () => client.readQuery({ query: USER_QUERY })?.me?.userSetting?.unitSystem;

beforeEach(() => {
  outcomes = [];
  jest.clearAllMocks();
  save.mockResolvedValue(SAVED);
  knowRosa({ household: rosasHousehold, userSetting: customary });
});

test('a changed setting shows at once and is sent without the others', async () => {
  let answer = () => {};
  save.mockReturnValueOnce(
    new Promise(resolve => {
      answer = () => resolve(SAVED);
    }),
  );
  startFlow(listening).dispatch(useUnits('METRIC'));
  expect(shownUnits()).toBe('METRIC');
  await settled();
  expect(save.mock.calls).toEqual([[{ unitSystem: 'METRIC' }]]);
  expect(outcomes).toEqual([]);
  answer();
  await settled();
  expect(outcomes).toEqual([USER_SETTING_UPDATED]);
});

test('a changed setting stays when an older answer arrives', async () => {
  startFlow(rootSettings).dispatch(useUnits('METRIC'));
  knowRosa({ userSetting: customary });
  await settled();
  expect(shownUnits()).toBe('METRIC');
});

test('a setting that hasn’t changed isn’t sent', async () => {
  startFlow(listening).dispatch(useUnits('CUSTOMARY'));
  await settled();
  expect(save).not.toHaveBeenCalled();
  expect(outcomes).toEqual([USER_SETTING_UPDATE_SKIPPED]);
});

test('a refused substitution level returns to the stored one, with the back end’s message', async () => {
  saveHousehold.mockResolvedValueOnce({
    updateHouseholdMutation: { success: false, message: 'Levels go from 1 to 5' },
  });
  startFlow(rootSettings).dispatch(updateHouseholdSetting({ name: 'substitutionLevel', value: 9 }));
  await settled();
  expect(client.readQuery({ query: USER_QUERY })?.me?.household?.substitutionLevel).toBe(3);
  expect(showToast.mock.calls).toEqual([['Levels go from 1 to 5']]);
});

test('quick changes without a connection end with the stored setting', async () => {
  save.mockRejectedValue(OFFLINE);
  const store = startFlow(rootSettings);
  store.dispatch(useUnits('METRIC'));
  store.dispatch(useUnits('CUSTOMARY'));
  store.dispatch(useUnits('METRIC'));
  await settled();
  expect(shownUnits()).toBe('CUSTOMARY');
  expect(showNetworkErrorToast).toHaveBeenCalled();
});

test('a change that waits for an earlier one is sent before the user signs out', async () => {
  const store = startFlow(rootSettings);
  store.dispatch(useUnits('METRIC'));
  store.dispatch(useUnits('CUSTOMARY'));
  await sendPendingSaves();
  store.dispatch({ type: LOGOUT });
  await settled();
  expect(save).toHaveBeenLastCalledWith({ unitSystem: 'CUSTOMARY' });
});

test('a waiting change isn’t sent for the next user', async () => {
  save.mockReturnValue(new Promise(() => {}));
  const store = startFlow(rootSettings);
  store.dispatch(useUnits('METRIC'));
  store.dispatch(useUnits('CUSTOMARY'));
  store.dispatch({ type: LOGOUT });
  await settled();
  expect(save).toHaveBeenCalledTimes(1);
});
