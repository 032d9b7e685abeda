import { act, render } from '@testing-library/react-native';
import { IsScreenInFront } from '../../core/navigation/isScreenInFront';
import * as backButton from '../../platform/keysAndFocus/backButton';
import { CloseOnBack } from './CloseOnBack';

test('a screen in another tab leaves the back button to the one in front', async () => {
  const listen = jest.spyOn(backButton, 'onBackButton');
  const isInFront = jest.fn().mockReturnValue(false);
  const stopSearch = jest.fn();
  await render(
    <IsScreenInFront value={isInFront}>
      <CloseOnBack onBack={stopSearch} />
    </IsScreenInFront>,
  );
  const pressBack = () => act(async () => listen.mock.calls[0][0]());
  expect(await pressBack()).toBe(false);
  expect(stopSearch).not.toHaveBeenCalled();

  isInFront.mockReturnValue(true);
  expect(await pressBack()).toBe(true);
  expect(stopSearch).toHaveBeenCalledTimes(1);
});
