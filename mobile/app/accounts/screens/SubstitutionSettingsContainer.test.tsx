import { act, fireEvent, screen } from '@testing-library/react-native';
import { pass, renderWithStore, screenWith } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { knowRosa, rosasHousehold } from '../../core/user/testing';
import { UPDATE_HOUSEHOLD_MUTATION, USER_QUERY } from '../../core/user/userCatalog';
import SubstitutionSettingsContainer from './SubstitutionSettingsContainer';

// The steps of the slider are animated.
jest.useFakeTimers();

answerTo(USER_QUERY).mockRejectedValue(OFFLINE);

const store = (substitutionLevel: number | null) =>
  knowRosa({ household: { ...rosasHousehold, substitutionLevel } });

let leave = () => {};
const navigation = {
  addListener: (_event: string, listener: () => void) => {
    leave = listener;
    return () => {};
  },
};

const saveSetting = answerTo(UPDATE_HOUSEHOLD_MUTATION, {
  updateHouseholdMutation: { success: true },
});
beforeEach(() => saveSetting.mockClear());

function open(storedAtFirst: number | null) {
  store(storedAtFirst);
  return renderWithStore(screenWith(SubstitutionSettingsContainer, { navigation }));
}

test.each([
  ['a level that was never set is saved as it was shown', null, [], 3],
  ['a custom level stays', 5, [], undefined],
  ['the stored level, chosen back, is not sent', 2, ['Exact Match', 'Close Match'], undefined],
  ['the chosen level is saved on leaving', 3, ['Stretch Match', 'Exact Match'], 1],
])('%s', async (_, storedAtFirst, chosen, saved) => {
  await open(storedAtFirst);
  for (const title of chosen) await fireEvent.press(screen.getByText(`Set max level to ${title}`));
  expect(saveSetting).not.toHaveBeenCalled();
  leave();
  await pass(0);
  expect(saveSetting.mock.calls).toMatchObject(saved ? [[{ substitutionLevel: saved }]] : []);
});

test('until the user chooses, the screen shows and keeps what another member has chosen since', async () => {
  await open(3);
  await act(async () => void store(1));
  screen.getByText('Exact Matches Only');
  leave();
  await pass(0);
  expect(saveSetting).not.toHaveBeenCalled();
});
