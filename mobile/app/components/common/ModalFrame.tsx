import { type ComponentProps, type ReactNode, useLayoutEffect, useRef } from 'react';
import { Animated, type HostInstance, StyleSheet, View } from 'react-native';
import { holdFocus } from '../../platform/modalFocus';
import { screen } from '../../platform/screen';
import { SecondTapCatcher } from './SecondTapCatcher';

// A taller inset belongs to a bar with buttons, which draws its own ground.
const hasGestureStrip = screen.bottomInset > 0 && screen.bottomInset < 30;

type Props = Omit<ComponentProps<typeof Animated.View>, 'children'> & {
  children?: ReactNode;
  /** The modal is closing: a screen that opens behind it may take the focus. */
  leaving?: boolean;
};

/** The whole screen, over everything drawn before it; keyboard and screen reader stay inside. */
export function ModalFrame({ children, leaving, style, ...others }: Props) {
  const frame = useRef<HostInstance>(null);
  useLayoutEffect(
    () => (frame.current && !leaving ? holdFocus(frame.current) : undefined),
    [leaving],
  );
  return (
    <Animated.View style={[StyleSheet.absoluteFill, style]} {...others}>
      <View
        accessibilityViewIsModal
        aria-modal
        // The second half of a double tap would choose again.
        pointerEvents={leaving ? 'box-only' : 'auto'}
        ref={frame}
        role="dialog"
        style={styles.content}
      >
        {children}
      </View>
      <SecondTapCatcher />
      {hasGestureStrip && <View style={styles.gestureStrip} testID="gesture-strip" />}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1 },
  gestureStrip: { backgroundColor: 'white', height: screen.bottomInset },
});
