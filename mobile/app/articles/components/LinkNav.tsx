import type { ComponentProps } from 'react';
import { TouchableOpacity } from 'react-native';
import { NavigationService } from '../../core/navigation/navigationService';
import type { RouteName, RouteParams } from '../../core/navigation/routeParams';

type Props<Route extends RouteName> = Omit<ComponentProps<typeof TouchableOpacity>, 'onPress'> & {
  /** The screen that a press opens. Without it, nothing can be pressed. */
  route?: Route;
  params?: RouteParams[Route];
  /** Opens a new screen, even on top of one with the same route. */
  pushStack?: boolean;
};

/** Opens a screen when its children are pressed. */
export function LinkNav<Route extends RouteName>({
  route,
  params,
  pushStack,
  disabled,
  ...touchable
}: Props<Route>) {
  const open = () => {
    if (!route) return;
    const go = pushStack ? NavigationService.pushStack : NavigationService.navigate;
    go(route as never, params as never);
  };
  return (
    <TouchableOpacity
      accessibilityRole="link"
      activeOpacity={0.8}
      disabled={disabled || !route}
      onPress={open}
      {...touchable}
    />
  );
}
