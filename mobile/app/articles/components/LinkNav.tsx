import type { ComponentProps } from 'react';
import { TouchableOpacity } from 'react-native';
import { NavigationService } from '../../core/navigation/navigationService';
import type { RouteName, RouteParams } from '../../core/navigation/routeParams';

type Props<Route extends RouteName> = Omit<ComponentProps<typeof TouchableOpacity>, 'onPress'> & {
  /** Where a press leads; without it nothing can be pressed. */
  route?: Route;
  params?: RouteParams[Route];
  /** Opens the screen anew, also over one of the same kind. */
  pushStack?: boolean;
};

/** What can be pressed to open a screen. */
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
