import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import type { ComponentType } from 'react';
import type { RouteParams } from '../../core/navigation/routeParams';

export type WithNavigation = { navigation: StackNavigationProp<RouteParams> };

/** Brings the navigation of the screen that the component is drawn in. */
export function withNavigation<Props extends WithNavigation>(Inner: ComponentType<Props>) {
  return function InScreen(props: Omit<Props, keyof WithNavigation>) {
    const navigation = useNavigation<WithNavigation['navigation']>();
    return <Inner {...(props as Props)} navigation={navigation} />;
  };
}
