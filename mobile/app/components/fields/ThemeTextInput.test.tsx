import { fireEvent, render, screen } from '@testing-library/react-native';
import { ThemeTextInput } from './ThemeTextInput';

test.each([
  ['a badge', {}, true],
  ['the underline', { errorUnderline: true }, false],
  ['the text', { errorHighlight: true }, false],
])('an invalid field is marked by %s', async (_, look, hasBadge) => {
  await render(<ThemeTextInput error errorMessage="TOO SHORT" name="CODE" value="1" {...look} />);
  expect(Boolean(screen.queryByLabelText('Invalid'))).toBe(hasBadge);
  expect(screen.getByText('TOO SHORT')).toBeOnTheScreen();
});

test('the greatest length is enforced, with and without the counter', async () => {
  const { rerender } = await render(<ThemeTextInput limit={10} name="NOTE" value="0123456789" />);
  expect(screen.getByText('10/10')).toBeOnTheScreen();
  await rerender(<ThemeTextInput hideLimit limit={10} name="NOTE" value="0123456789" />);
  expect(screen.queryByText('10/10')).toBeNull();
  expect(screen.getByLabelText('NOTE')).toHaveProp('maxLength', 10);
  // What is stored is longer: phones would cut it.
  await rerender(<ThemeTextInput limit={10} name="NOTE" value="0123456789 10" />);
  expect(screen.getByLabelText('NOTE').props.maxLength).toBeUndefined();
});

test('a password can be shown', async () => {
  await render(<ThemeTextInput name="PASSWORD" secureTextEntry value="secret" />);
  expect(screen.getByLabelText('PASSWORD')).toHaveProp('secureTextEntry', true);
  await fireEvent.press(screen.getByText('SHOW'));
  expect(screen.getByLabelText('PASSWORD')).toHaveProp('secureTextEntry', false);
  expect(screen.getByText('HIDE')).toBeOnTheScreen();
});

test('a field that works as a button shows the placeholder and doesn’t open the keyboard', async () => {
  const onPress = jest.fn();
  await render(<ThemeTextInput button name="SIZE" onPress={onPress} placeholder="Choose a size" />);
  await fireEvent.press(screen.getByText('Choose a size'));
  expect(onPress).toHaveBeenCalled();
  expect(screen.queryByLabelText('SIZE')).toBeNull();
});
