import { useRef, useState } from 'react';
import { type HostInstance, useWindowDimensions } from 'react-native';

const HEADER_HEIGHT = 60;
const TABS_HEIGHT = 100;

/**
 * Tells whether the button at the end of a list is out of sight. If so, the screen shows a copy at
 * its lower edge.
 */
export function usePinnedButton() {
  const { height } = useWindowDimensions();
  const inlineButton = useRef<HostInstance>(null);
  const [isPinned, setPinned] = useState(true);
  const updatePin = () =>
    inlineButton.current?.measureInWindow((_, top) =>
      setPinned(top < HEADER_HEIGHT || top > height - TABS_HEIGHT),
    );
  return { isPinned, inlineButton, updatePin };
}
