import { type ReactNode, startTransition, useEffect, useRef, useState } from 'react';
import { type HostInstance, View } from 'react-native';
import { whenNear } from '../../platform/screen/whenNear';
import { INITIAL_HEIGHT } from '../hooks/useScreenWidth';

/**
 * Renders its children when somebody scrolls towards them, so that a screen opens without them.
 * Until then, it is as high as the window.
 */
export function WhenNear({ children }: { children: ReactNode }) {
  const place = useRef<HostInstance>(null);
  const [isNear, setNear] = useState(false);
  useEffect(() => whenNear(place.current, () => startTransition(() => setNear(true))), []);
  return isNear ? children : <View ref={place} style={{ height: INITIAL_HEIGHT }} />;
}
