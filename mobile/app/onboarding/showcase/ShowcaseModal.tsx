import { useRef, useState } from 'react';
import { type HostInstance, Pressable, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { useHasPassed } from '../../components/hooks/useHasPassed';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { useCloseOnBack } from '../../components/sheets/useCloseOnBack';
import { Tooltip } from '../../components/tours/Tooltip';
import {
  completeShowcaseStep,
  skipShowcaseFlow,
  undoShowcaseStep,
} from '../../core/actions/onboardingActions';
import { track } from '../../core/analytics/track';
import type { ShowcaseItem } from '../../core/onboarding/showcase';
import type { TourTargetId } from '../../core/onboarding/tourNames';
import { screen } from '../../platform/screen/screen';
import { Spotlight } from './Spotlight';

/** Ignores taps right after the step has appeared, because they were meant for the previous one. */
const TAPS_COUNT_AFTER_MS = 800;
/** The size of the upper corner that contains the SKIP button. */
const SKIP_CORNER = 90;

export type SpotlightLook = { backgroundColor?: string; tooltipOffsetYTargetAbove?: number };

type Props = Partial<ShowcaseItem> &
  SpotlightLook & { id: TourTargetId; showUndo: boolean; showSkip: boolean };

/**
 * One step of a guided tour. Everything except the target is dimmed, and a tap anywhere shows the
 * next step.
 */
export function ShowcaseModal({
  id,
  itemX = 0,
  itemY = 0,
  itemW = 0,
  itemH = 0,
  rectangle,
  backgroundColor = 'rgba(0,0,0,0.6)',
  showUndo,
  showSkip,
  ...item
}: Props) {
  const dispatch = useDispatch();
  const { currentScreenWidth: width } = useScreenWidth();
  const layer = useRef<HostInstance>(null);
  // The layer's position in the window. The target was measured in the window, so this must be
  // subtracted.
  const [origin, setOrigin] = useState<{ x: number; y: number; w: number; h: number }>();
  const tapsCount = useHasPassed(TAPS_COUNT_AFTER_MS);

  const next = () => tapsCount && dispatch(completeShowcaseStep(id));
  const back = () => {
    track('BACK_SHOWCASE_STEP', { stepId: id });
    dispatch(undoShowcaseStep(id));
  };
  const skip = () => {
    track('SKIP_SHOWCASE_STEP', { stepId: id });
    dispatch(skipShowcaseFlow());
  };
  // Otherwise the back button would close the sheet that this step points at.
  useCloseOnBack(showUndo ? back : skip);

  const isInSkipCorner = itemX + itemW >= width - SKIP_CORNER && itemY <= SKIP_CORNER;
  const measure = () => layer.current?.measureInWindow((x, y, w, h) => setOrigin({ x, y, w, h }));
  return (
    <View collapsable={false} onLayout={measure} ref={layer} style={styles.layer}>
      {origin && (
        <View pointerEvents="none" style={StyleSheet.absoluteFill}>
          <Spotlight
            color={backgroundColor}
            frame={{ itemX: itemX - origin.x, itemY: itemY - origin.y, itemW, itemH, rectangle }}
            layer={origin}
          />
          {!!item.tooltipText && (
            <Tooltip
              offset={item.tooltipOffsetY}
              offsetTargetAbove={item.tooltipOffsetYTargetAbove}
              offsetTargetBelow={item.tooltipOffsetYTargetBelow}
              pointerOffset={item.tooltipPointerOffsetX}
              targetH={itemH}
              targetW={itemW}
              targetX={itemX}
              targetY={itemY}
              text={item.tooltipText}
            />
          )}
        </View>
      )}
      {/* Covers the drawing instead of containing it, because a pressed element becomes pale. */}
      <Pressable
        accessibilityLabel={item.tooltipText}
        accessibilityRole="button"
        onLongPress={next}
        onPress={next}
        style={screen.wholeWindow}
      />
      {showUndo && <CornerButton onPress={back} side="left" text="BACK" />}
      {showSkip && (
        <CornerButton atBottom={isInSkipCorner} onPress={skip} side="right" text="SKIP" />
      )}
    </View>
  );
}

type CornerProps = {
  side: 'left' | 'right';
  /** Moves the button to the bottom when the target is in the upper corner. */
  atBottom?: boolean;
  text: string;
  onPress: () => void;
};

/** A white button on the dimmed screen, which goes back or ends the tour. */
export const CornerButton = ({ side, atBottom, text, onPress }: CornerProps) => (
  <Pressable
    accessibilityRole="button"
    hitSlop={16}
    onPress={onPress}
    style={[styles.corner, { [side]: 20, [atBottom ? 'bottom' : 'top']: 50 }]}
  >
    <Text style={styles.cornerText}>{text}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  layer: StyleSheet.absoluteFill,
  corner: { position: 'absolute' },
  cornerText: { color: 'white', fontFamily: 'Lato-Black', fontSize: 16 },
});
