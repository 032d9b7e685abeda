import { useEffect, useRef, useState } from 'react';
import {
  Animated,
  type HostInstance,
  StyleSheet,
  Text,
  TouchableOpacity,
  View,
} from 'react-native';
import { pxr } from '../../core/theme/responsive';
import { scrollsBehind } from '../../platform/screen/scrollsBehind';
import { useScreenWidth } from '../hooks/useScreenWidth';
import { Triangle } from '../pictures/Triangle';

const APPEARS_AFTER_MS = 100;
const HEIGHT = 80;
const GREATEST_WIDTH = 400;
const MARGIN = 16;
const POINTER_HEIGHT = 10;

export type TooltipProps = {
  /** The position and size of the element, in points of the window. */
  targetX?: number;
  targetY?: number;
  targetW?: number;
  targetH?: number;
  /** Additional distance from the target. */
  offset?: number;
  /** Additional distance when the tooltip is above its target. */
  offsetTargetBelow?: number;
  /** Additional distance when the tooltip is below its target. */
  offsetTargetAbove?: number;
  /** Moves the pointer along the box. */
  pointerOffset?: number;
  text?: string;
  onPress?: () => void;
};

const within = (least: number, value: number, greatest: number) =>
  Math.max(least, Math.min(value, greatest));

type Point = { x: number; y: number };
type Size = { width: number; height: number };

/** Returns the place of the box inside its parent, whose position in the window is `origin`. */
function placeBox(target: TooltipProps, window: Size, origin: Point) {
  const { targetX = 0, targetY = 0, targetW = 0, targetH = 0, pointerOffset = 0 } = target;
  const { offset = 0, offsetTargetBelow = 0, offsetTargetAbove = 0 } = target;
  const isAbove = targetY > window.height - (targetY + targetH);
  const distance = MARGIN + POINTER_HEIGHT + offset;
  const top = isAbove
    ? targetY - HEIGHT - distance - offsetTargetBelow
    : targetY + targetH + distance + offsetTargetAbove;
  const width = Math.min(window.width - 2 * MARGIN, GREATEST_WIDTH);
  const middleOfTarget = targetX - origin.x + targetW / 2;
  const left = within(MARGIN, middleOfTarget - width / 2, window.width - MARGIN - width);
  const pointerLeft = within(10, middleOfTarget - left - MARGIN + pointerOffset, width - 28);
  return { isAbove, pointerLeft, left, top: top - origin.y, width };
}

/** Returns a value that goes from 0 to 1 once the tooltip is placed. */
function useAppearance(isPlaced: boolean) {
  const [appearance] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (!isPlaced) return;
    const appear = Animated.spring(appearance, {
      toValue: 1,
      speed: 10,
      bounciness: 8,
      delay: APPEARS_AFTER_MS,
      useNativeDriver: true,
    });
    appear.start();
    return () => appear.stop();
  }, [appearance, isPlaced]);
  return appearance;
}

/** A text that points at an element. It is shown on the side with more room. */
export function Tooltip({ text, onPress, ...target }: TooltipProps) {
  const { currentScreenWidth, currentScreenHeight } = useScreenWidth();
  const anchor = useRef<HostInstance>(null);
  // The parent's position in the window. Targets are measured in the window, but the tooltip is
  // positioned inside its parent.
  const [origin, setOrigin] = useState<Point>();
  const appearance = useAppearance(!!origin);

  const measureOrigin = () => anchor.current?.measureInWindow((x, y) => setOrigin({ x, y }));
  if (!origin) {
    return (
      <View
        collapsable={false}
        onLayout={measureOrigin}
        ref={anchor}
        style={styles.anchor}
        testID="tooltip-anchor"
      />
    );
  }

  const window = { width: currentScreenWidth, height: currentScreenHeight };
  const { isAbove, pointerLeft, ...place } = placeBox(target, window, origin);
  const scale = appearance.interpolate({ inputRange: [0, 1], outputRange: [0.95, 1] });
  return (
    <Animated.View
      ref={scrollsBehind}
      style={[
        styles.box,
        isAbove && styles.growsUp,
        { ...place, opacity: appearance, transform: [{ scale }] },
      ]}
    >
      <TouchableOpacity
        accessibilityRole={onPress ? 'button' : undefined}
        activeOpacity={0.9}
        disabled={!onPress}
        onPress={onPress}
        style={styles.content}
      >
        <Text style={styles.text}>{text}</Text>
      </TouchableOpacity>
      <View
        style={[styles.pointer, { left: pointerLeft, top: isAbove ? HEIGHT : -POINTER_HEIGHT }]}
      >
        <Triangle direction={isAbove ? 'bottom' : 'top'} />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  anchor: { height: 1, left: 0, position: 'absolute', top: 0, width: 1 },
  box: { height: HEIGHT, position: 'absolute' },
  // A long text never covers the target.
  growsUp: { justifyContent: 'flex-end' },
  content: {
    backgroundColor: '#2A8DC0',
    borderRadius: 8,
    flexShrink: 0,
    justifyContent: 'center',
    minHeight: HEIGHT,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  text: { color: 'white', fontFamily: 'Lato', fontSize: pxr(13), lineHeight: 24 },
  pointer: { position: 'absolute' },
});
