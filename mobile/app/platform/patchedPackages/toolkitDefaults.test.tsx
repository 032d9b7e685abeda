import { render, screen } from '@testing-library/react-native';
import { Animated, Text, TextInput } from 'react-native';
import { setToolkitDefaults } from './toolkitDefaults';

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
