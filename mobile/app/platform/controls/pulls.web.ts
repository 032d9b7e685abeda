import type { ViewStyle } from 'react-native';
import { canScroll } from '../screen/scrollsBehind.web';
import type { Pulls } from './pulls.types';

export const pulls: Pulls = {
  // Otherwise, the browser would load the page again.
  pulledView: { touchAction: 'pan-x pinch-zoom' } as ViewStyle,
  canPullContent: ({ nativeEvent }, view) => {
    const { type, target } = nativeEvent as unknown as Event;
    // A mouse selects text.
    if (type === 'mousemove') return false;
    const panel = view as unknown as Element;
    let element = target as Element | null;
    while (element && element !== panel && !canScroll(element)) element = element.parentElement;
    return element === panel;
  },
};
