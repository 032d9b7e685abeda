import { render } from '@testing-library/react-native';
import * as backButton from '../../platform/keysAndFocus/backButton';
import { SimpleHeader } from './SimpleHeader';

test('while work mustn’t be interrupted, the device’s back button does nothing either', async () => {
  const listen = jest.spyOn(backButton, 'onBackButton');
  const { rerender } = await render(<SimpleHeader />);
  expect(listen).not.toHaveBeenCalled();
  await rerender(<SimpleHeader backDisabled />);
  // An answer of "true" keeps the system from closing the screen.
  expect(listen.mock.lastCall?.[0]()).toBe(true);
});
