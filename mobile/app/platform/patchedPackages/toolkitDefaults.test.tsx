import { fireEvent, render, screen } from '@testing-library/react-native';
import { Animated, Text, TextInput } from 'react-native';
import { setToolkitDefaults } from './toolkitDefaults';

test('a field with one line gets no line breaks', async () => {
  setToolkitDefaults();
  const change = jest.fn();
  await render(
    <>
      <TextInput onChangeText={change} placeholder="Password" />
      <TextInput multiline onChangeText={change} placeholder="Note" />
    </>,
  );
  for (const field of ['Password', 'Note']) {
    await fireEvent.changeText(screen.getByPlaceholderText(field), 'butter\n fly\n');
  }
  expect(change.mock.calls).toEqual([['butter fly'], ['butter\n fly\n']]);
});

test('texts and inputs keep their size, and the toolkit what it hangs on them', async () => {
  const { State } = TextInput;
  setToolkitDefaults();
  await render(
    <>
      <Text>Milk</Text>
      <Animated.Text>Moving</Animated.Text>
      <TextInput placeholder="Search" />
    </>,
  );
  expect(screen.getByText('Milk').props.allowFontScaling).toBe(false);
  expect(screen.getByText('Moving').props.allowFontScaling).toBe(false);
  expect(screen.getByPlaceholderText('Search').props.allowFontScaling).toBe(false);
  expect(TextInput.State).toBe(State);
});
