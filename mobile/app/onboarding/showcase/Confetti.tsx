/*
 * Lets confetti fall over the parent's area and then removes it. Random movements are created once
 * on mounting, and a timer of the same length as the fall makes the component render nothing
 * afterwards. The layer takes no touches, so what lies beneath it can still be pressed.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useHasPassed } from '../../components/hooks/useHasPassed';
import { THEME_GREEN } from '../../core/theme/colors';
import { createMovement, Moving } from '../../platform/controls/movement';

const PIECES = 80;
const FALL_MS = 4000;
const COLORS = [THEME_GREEN, '#2A8DC0'];

const between = (least: number, most: number) => least + Math.random() * (most - least);

/** A piece of confetti that starts at the top of the window and falls. */
function createPiece(width: number, height: number) {
  // Counts from the middle, where `left: '50%'` puts each piece. In a window 400 wide it lies
  // between -200 and 200, and a piece at 100 drifts on to 120 while it falls.
  const aside = between(-width / 2, width / 2);
  const burst = [
    { translateX: aside },
    { translateY: between(0, height / 3) },
    { rotate: `${between(0, 360)}deg` },
  ];
  const landed = [
    { translateX: aside * 1.2 },
    { translateY: height },
    { rotate: `${between(360, 1080)}deg` },
  ];
  return createMovement({
    durationMs: FALL_MS,
    timing: 'ease-in-out',
    frames: {
      from: {
        opacity: 1,
        transform: [{ translateX: 0 }, { translateY: -20 }, { rotate: '0deg' }],
      },
      '25%': { opacity: 1, transform: burst },
      to: { opacity: 0, transform: landed },
    },
  });
}

export function Confetti() {
  const { width, height } = useWindowDimensions();
  // Kept in state, because new random paths on a later render would make the pieces jump.
  const [pieces] = useState(() => Array.from({ length: PIECES }, () => createPiece(width, height)));
  const haveFallen = useHasPassed(FALL_MS);
  if (haveFallen) return null;
  return (
    <View aria-hidden pointerEvents="none" style={styles.layer}>
      {pieces.map((movement, place) => (
        <Moving.View
          // biome-ignore lint/suspicious/noArrayIndexKey: the pieces never change their order
          key={place}
          style={[styles.piece, { backgroundColor: COLORS[place % COLORS.length] }, movement]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  piece: { height: 12, left: '50%', position: 'absolute', top: 0, width: 7 },
});
