import { fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { renderWithStore } from '../../components/common/testing';
import { rosa, rosasHousehold } from '../../core/user/testing';
import { SubstitutionSettingsContainer } from './SubstitutionSettingsContainer';

type Props = ComponentProps<typeof SubstitutionSettingsContainer>;

// The slider's stops grow and shrink.
jest.useFakeTimers();

test.each([
  ['a level that was never set is saved as it was shown', null, [], 3],
  ['a custom level stays', 5, [], undefined],
  ['the stored level, chosen back, is not sent', 2, ['Exact Match', 'Close Match'], undefined],
  ['the chosen level is saved on leaving', 3, ['Stretch Match', 'Exact Match'], 1],
])('%s', async (_, substitutionLevel, chosen, saved) => {
  let leave = () => {};
  const props = {
    navigation: {
      addListener: (_event: string, listener: () => void) => {
        leave = listener;
        return () => {};
      },
    },
    userQuery: { data: { me: { ...rosa, household: { ...rosasHousehold, substitutionLevel } } } },
    updateHouseholdSetting: jest.fn(),
  };
  await renderWithStore(<SubstitutionSettingsContainer {...(props as unknown as Props)} />);
  for (const title of chosen) await fireEvent.press(screen.getByText(`Set max level to ${title}`));
  expect(props.updateHouseholdSetting).not.toHaveBeenCalled();
  leave();
  expect(props.updateHouseholdSetting.mock.calls).toEqual(
    saved ? [[{ name: 'substitutionLevel', value: saved }]] : [],
  );
});
