import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import type { RouteParams } from '../../core/navigation/routeParams';
import { withHook } from '../../core/withHook';

export type WithNavigation = { navigation: StackNavigationProp<RouteParams> };

const useOwnNavigation = (): WithNavigation => ({ navigation: useNavigation() });

/** Passes on the navigation of the screen that contains the component. */
export const withNavigation = withHook(useOwnNavigation);
