import {
  type ComponentProps,
  type ReactNode,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Animated, type HostInstance, StyleSheet, View } from 'react-native';
import { holdFocus } from '../../platform/modalFocus';
import { screen } from '../../platform/screen';

// A taller inset belongs to a bar with buttons, which draws its own ground.
const hasGestureStrip = screen.bottomInset > 0 && screen.bottomInset < 30;

const RISES_MS = 200;

type Props = Omit<ComponentProps<typeof Animated.View>, 'children'> & {
  children?: ReactNode;
  /** It moves out of the way: a screen that opens behind it takes the focus already. */
  leaving?: boolean;
};

/** The whole screen, over everything drawn before it; keyboard and screen reader stay inside. */
export function ModalFrame({ children, leaving, style, ...others }: Props) {
  const frame = useRef<HostInstance>(null);
  useLayoutEffect(
    () => (frame.current && !leaving ? holdFocus(frame.current) : undefined),
    [leaving],
  );
  // The second half of a double tap was meant for what lay here before.
  const [takesTaps, setTakesTaps] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setTakesTaps(true), RISES_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <Animated.View style={[StyleSheet.absoluteFill, style]} {...others}>
      <View
        accessibilityViewIsModal
        aria-modal
        pointerEvents={takesTaps ? 'auto' : 'none'}
        ref={frame}
        role="dialog"
        style={styles.content}
      >
        {children}
      </View>
      {hasGestureStrip && <View style={styles.gestureStrip} testID="gesture-strip" />}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1 },
  gestureStrip: { backgroundColor: 'white', height: screen.bottomInset },
});
