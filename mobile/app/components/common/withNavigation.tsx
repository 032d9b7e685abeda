import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import type { RouteParams } from '../../core/navigation/routeParams';
import { withHook } from '../../core/withHook';

export type WithNavigation = { navigation: StackNavigationProp<RouteParams> };

const useOwnNavigation = (): WithNavigation => ({ navigation: useNavigation() });

/** Brings the navigation of the screen that the component is drawn in. */
export const withNavigation = withHook(useOwnNavigation);
