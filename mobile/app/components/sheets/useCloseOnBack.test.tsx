import { NavigationContext } from '@react-navigation/native';
import { act, render } from '@testing-library/react-native';
import type { ContextType } from 'react';
import * as backButton from '../../platform/keysAndFocus/backButton';
import { CloseOnBack } from './CloseOnBack';

test('a screen in another tab leaves the back button to the one in front', async () => {
  const listen = jest.spyOn(backButton, 'onBackButton');
  const isFocused = jest.fn().mockReturnValue(false);
  const screen = { isFocused } as unknown as ContextType<typeof NavigationContext>;
  const stopSearch = jest.fn();
  await render(
    <NavigationContext value={screen}>
      <CloseOnBack onBack={stopSearch} />
    </NavigationContext>,
  );
  const pressBack = () => act(async () => listen.mock.calls[0][0]());
  expect(await pressBack()).toBe(false);
  expect(stopSearch).not.toHaveBeenCalled();

  isFocused.mockReturnValue(true);
  expect(await pressBack()).toBe(true);
  expect(stopSearch).toHaveBeenCalledTimes(1);
});
