/*
 * Checks when the substitution screen saves a level and whose level it shows. Each test puts a
 * level into the known user, opens the screen with a fake navigator and sends the navigator's
 * events by hand. As the timers are fake too, the tests move time on with pass before they look at
 * what was sent.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { pass, renderWithStore, screenWith } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { knowRosa, rosasHousehold } from '../../core/user/testing';
import { UPDATE_HOUSEHOLD_MUTATION, USER_QUERY } from '../../core/user/userCatalog';
import SubstitutionSettingsContainer from './SubstitutionSettingsContainer';

// The steps of the slider are animated.
jest.useFakeTimers();

// The level must come from what a test stores, so the user query can't bring another one.
answerTo(USER_QUERY).mockRejectedValue(OFFLINE);

const store = (substitutionLevel: number | null) =>
  knowRosa({ household: { ...rosasHousehold, substitutionLevel } });

/**
 * Holds one listener for each event, the latest added.
 */
const listeners = new Map<string, () => void>();
const navigation = {
  addListener: (event: string, listener: () => void) => {
    listeners.set(event, listener);
    return () => {};
  },
};
const tell = (event: string) => act(async () => listeners.get(event)?.());
/**
 * Removing a screen sends both events, so the save runs twice, yet only one request may go out.
 */
const leave = async () => {
  await tell('beforeRemove');
  await tell('blur');
};

const saveSetting = answerTo(UPDATE_HOUSEHOLD_MUTATION, {
  updateHouseholdMutation: { success: true },
});
beforeEach(() => saveSetting.mockClear());

function open(storedAtFirst: number | null) {
  store(storedAtFirst);
  return renderWithStore(screenWith(SubstitutionSettingsContainer, { navigation }));
}

// Each row has a title, the stored level, the examples pressed in turn and the level expected to
// be saved, where undefined means no request. A stored null is shown as 3 and, since 3 differs
// from null, saved as 3.
test.each([
  ['a level that was never set is saved as it was shown', null, [], 3],
  ['a custom level stays', 5, [], undefined],
  ['the stored level, chosen back, is not sent', 2, ['Exact Match', 'Close Match'], undefined],
  ['the chosen level is saved on leaving', 3, ['Stretch Match', 'Exact Match'], 1],
])('%s', async (_, storedAtFirst, chosen, saved) => {
  await open(storedAtFirst);
  for (const title of chosen) await fireEvent.press(screen.getByText(`Set max level to ${title}`));
  expect(saveSetting).not.toHaveBeenCalled();
  await leave();
  await pass(0);
  expect(saveSetting.mock.calls).toMatchObject(saved ? [[{ substitutionLevel: saved }]] : []);
});

test('until the user chooses, the screen shows and keeps what another member has chosen since', async () => {
  await open(3);
  // Stands for another household member's change arriving while the screen is open.
  await act(async () => void store(1));
  screen.getByText('Exact Matches Only');
  await leave();
  await pass(0);
  expect(saveSetting).not.toHaveBeenCalled();
});

test('another tab takes the chosen level over, and the screen then follows the others', async () => {
  await open(3);
  await fireEvent.press(screen.getByText('Set max level to Exact Match'));
  // Only blur, without beforeRemove: the screen stays mounted below the other tab.
  await tell('blur');
  await pass(0);
  expect(saveSetting.mock.calls).toMatchObject([[{ substitutionLevel: 1 }]]);
  screen.getByText('Exact Matches Only');
  await act(async () => void store(2));
  screen.getByText('Close Matches');
  await leave();
  await pass(0);
  // The second leaving sends nothing: the choice was dropped after the first save, so the screen
  // shows the stored 2 and has nothing to change.
  expect(saveSetting).toHaveBeenCalledTimes(1);
});
