import { type ComponentProps, type ReactNode, useLayoutEffect, useRef } from 'react';
import { Animated, type HostInstance, StyleSheet, View } from 'react-native';
import { SheetContent } from '../../core/sheets';
import { holdFocus } from '../../platform/keysAndFocus/modalFocus';
import { screen } from '../../platform/screen/screen';
import { SecondTapCatcher } from '../buttons/SecondTapCatcher';
import { IsLeaving } from './useCloseOnBack';

// A taller inset belongs to a bar with buttons, which has its own background.
const hasGestureStrip = screen.bottomInset > 0 && screen.bottomInset < 30;

type Props = Omit<ComponentProps<typeof Animated.View>, 'children'> & {
  children?: ReactNode;
  /** The sheet in the modal. One sheet often replaces another. */
  sheet?: ReactNode;
  /** Set while the modal closes, so that a screen that opens behind it can take the focus. */
  leaving?: boolean;
};

/** Covers the whole screen, and keeps keyboard focus and screen reader inside the modal. */
export function ModalFrame({ children, sheet, leaving = false, style, ...others }: Props) {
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
        // Otherwise the second half of a double tap would choose once more.
        pointerEvents={leaving ? 'box-only' : 'auto'}
        ref={frame}
        role="dialog"
        style={styles.content}
      >
        {children}
        <IsLeaving value={leaving}>
          <SheetContent value={sheet}>{sheet}</SheetContent>
        </IsLeaving>
      </View>
      <SecondTapCatcher after={sheet} catchesAll={leaving} />
      {hasGestureStrip && <View style={styles.gestureStrip} testID="gesture-strip" />}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1 },
  gestureStrip: { backgroundColor: 'white', height: screen.bottomInset },
});
