import type { ViewStyle } from 'react-native';
import { canScroll } from '../screen/scrollsBehind.web';
import type { Pulls } from './pulls.types';

export const pulls: Pulls = {
  // Otherwise, the browser would load the page again.
  pulledView: { touchAction: 'pan-x pinch-zoom' } as ViewStyle,
  isForContent: ({ nativeEvent, currentTarget }, startY, handleHeight) => {
    const view = currentTarget as unknown as HTMLElement;
    if (startY - view.getBoundingClientRect().top < handleHeight) return false;
    const { type, target } = nativeEvent as unknown as Event;
    // A mouse selects text.
    if (type === 'mousemove') return true;
    let element = target as Element | null;
    while (element && element !== view && !canScroll(element)) element = element.parentElement;
    return element !== view;
  },
};
