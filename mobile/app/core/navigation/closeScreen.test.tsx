import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render } from '@testing-library/react-native';
import { closeScreen } from './closeScreen';
import { NavigationService } from './navigationService';

type Screens = { Pantry: undefined; Category: undefined; Product: undefined };
const Stack = createStackNavigator<Screens>();
const Nothing = () => null;

test('only the screen itself closes, also below another one, and only once', async () => {
  const navigator = createNavigationContainerRef<Screens>();
  NavigationService.setNavigator(navigator as never);
  await render(
    <NavigationContainer ref={navigator}>
      <Stack.Navigator screenOptions={{ animation: 'none' }}>
        <Stack.Screen component={Nothing} name="Pantry" />
        <Stack.Screen component={Nothing} name="Category" />
        <Stack.Screen component={Nothing} name="Product" />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await act(async () => navigator.navigate('Category'));
  const category = navigator.getCurrentRoute() as { key: string };
  await act(async () => navigator.navigate('Product'));
  for (const _ of [1, 2]) await act(async () => closeScreen(category));
  expect(navigator.getRootState()?.routes.map(({ name }) => name)).toEqual(['Pantry', 'Product']);
});
