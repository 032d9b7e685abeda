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

test('a setting shows at once and is sent by itself', async () => {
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

test('a setting stays when the user arrives as they were before it was stored', async () => {
  startFlow(rootSettings).dispatch(useUnits('METRIC'));
  knowRosa({ userSetting: customary });
  await settled();
  expect(shownUnits()).toBe('METRIC');
});

test('what is set already is not sent again', async () => {
  startFlow(listening).dispatch(useUnits('CUSTOMARY'));
  await settled();
  expect(save).not.toHaveBeenCalled();
  expect(outcomes).toEqual([USER_SETTING_UPDATE_SKIPPED]);
});

test('a refused level goes back to the stored one, in the words of the back end', async () => {
  saveHousehold.mockResolvedValueOnce({
    updateHouseholdMutation: { success: false, message: 'Levels go from 1 to 5' },
  });
  startFlow(rootSettings).dispatch(updateHouseholdSetting({ name: 'substitutionLevel', value: 9 }));
  await settled();
  expect(client.readQuery({ query: USER_QUERY })?.me?.household?.substitutionLevel).toBe(3);
  expect(showToast.mock.calls).toEqual([['Levels go from 1 to 5']]);
});

test('quick changes without a network end at what is stored', async () => {
  save.mockRejectedValue(OFFLINE);
  const store = startFlow(rootSettings);
  store.dispatch(useUnits('METRIC'));
  store.dispatch(useUnits('CUSTOMARY'));
  store.dispatch(useUnits('METRIC'));
  await settled();
  expect(shownUnits()).toBe('CUSTOMARY');
  expect(showNetworkErrorToast).toHaveBeenCalled();
});

test('a change that waits for an earlier one is sent before its user signs out', async () => {
  const store = startFlow(rootSettings);
  store.dispatch(useUnits('METRIC'));
  store.dispatch(useUnits('CUSTOMARY'));
  await sendPendingSaves();
  store.dispatch({ type: LOGOUT });
  await settled();
  expect(save).toHaveBeenLastCalledWith({ unitSystem: 'CUSTOMARY' });
});

test('a change that waits is not sent for the next user', async () => {
  save.mockReturnValue(new Promise(() => {}));
  const store = startFlow(rootSettings);
  store.dispatch(useUnits('METRIC'));
  store.dispatch(useUnits('CUSTOMARY'));
  store.dispatch({ type: LOGOUT });
  await settled();
  expect(save).toHaveBeenCalledTimes(1);
});
