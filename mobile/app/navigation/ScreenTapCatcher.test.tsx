import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render, screen } from '@testing-library/react-native';
import { tapListeners } from '../components/buttons/lastTap';
import { pass } from '../components/testing';
import { ScreenTapCatcher } from './ScreenTapCatcher';

const Stack = createStackNavigator<{ Product: undefined; Report: undefined }>();
const navigator = createNavigationContainerRef<{ Product: undefined; Report: undefined }>();
const catchers = () =>
  screen.queryAllByTestId('second-tap', { includeHiddenElements: true }).length;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a double tap that closes a screen doesn’t press anything on the one below', async () => {
  await render(
    <NavigationContainer ref={navigator}>
      <Stack.Navigator screenOptions={{ animation: 'none' }}>
        <Stack.Screen component={ScreenTapCatcher} name="Product" />
        <Stack.Screen name="Report">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await act(async () => navigator.navigate('Report'));
  await pass(1000);
  expect(catchers()).toBe(0);
  tapListeners.onTouchEnd();
  await act(async () => navigator.goBack());
  expect(catchers()).toBe(1);
  await pass(250);
  expect(catchers()).toBe(0);
});
