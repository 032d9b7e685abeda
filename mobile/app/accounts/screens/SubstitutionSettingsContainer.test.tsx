import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { renderWithStore, screenWith } from '../../components/common/testing';
import { rosa, rosasHousehold } from '../../core/user/testing';
import { SubstitutionSettingsContainer } from './SubstitutionSettingsContainer';

// The steps of the slider are animated.
jest.useFakeTimers();

const updateHouseholdSetting = jest.fn();
let leave = () => {};
let store = (_level: number) => {};

const navigation = {
  addListener: (_event: string, listener: () => void) => {
    leave = listener;
    return () => {};
  },
};

function Settings({ storedAtFirst }: { storedAtFirst: number | null }) {
  const [substitutionLevel, setLevel] = useState(storedAtFirst);
  store = setLevel;
  const userQuery = {
    data: { me: { ...rosa, household: { ...rosasHousehold, substitutionLevel } } },
  };
  const props = { navigation, userQuery, updateHouseholdSetting };
  return screenWith(SubstitutionSettingsContainer, props);
}

beforeEach(() => updateHouseholdSetting.mockReset());

test.each([
  ['a level that was never set is saved as it was shown', null, [], 3],
  ['a custom level stays', 5, [], undefined],
  ['the stored level, chosen back, is not sent', 2, ['Exact Match', 'Close Match'], undefined],
  ['the chosen level is saved on leaving', 3, ['Stretch Match', 'Exact Match'], 1],
])('%s', async (_, storedAtFirst, chosen, saved) => {
  await renderWithStore(<Settings storedAtFirst={storedAtFirst} />);
  for (const title of chosen) await fireEvent.press(screen.getByText(`Set max level to ${title}`));
  expect(updateHouseholdSetting).not.toHaveBeenCalled();
  leave();
  expect(updateHouseholdSetting.mock.calls).toEqual(
    saved ? [[{ name: 'substitutionLevel', value: saved }]] : [],
  );
});

test('opening the screen without a choice keeps what another member has chosen since', async () => {
  await renderWithStore(<Settings storedAtFirst={3} />);
  await act(async () => store(1));
  leave();
  expect(updateHouseholdSetting).not.toHaveBeenCalled();
});
