import { StyleSheet } from 'react-native';
import { GREEN_GROUND } from '../../core/theme/colors';
import { createMovement, Moving } from '../../platform/controls/movement';

const SWELL_MS = 6000;
const SECOND_DISC_WAITS_MS = 3000;

const SMALL = { opacity: 1, transform: [{ scale: 0.1 }] };
const FULL = { opacity: 1, transform: [{ scale: 1 }] };
const GONE = { opacity: 0, transform: [{ scale: 5 }] };
/** The part of the way from 0.1 to 5 after which the disc has its full size and begins to fade. */
const FULL_AT = (1 - 0.1) / (5 - 0.1);

const percent = (part: number) => `${(part * 100).toFixed(2)}%` as const;

const cycle = SECOND_DISC_WAITS_MS + SWELL_MS;
const waited = SECOND_DISC_WAITS_MS / cycle;

const FIRST = createMovement({
  frames: { from: SMALL, [percent(FULL_AT)]: FULL, to: GONE },
  durationMs: SWELL_MS,
  repeats: 'fromStart',
});
const SECOND = createMovement({
  frames: {
    from: SMALL,
    [percent(waited)]: SMALL,
    [percent(waited + FULL_AT * (1 - waited))]: FULL,
    to: GONE,
  },
  durationMs: cycle,
  repeats: 'fromStart',
});

type Props = { screenWidth: number; screenHeight: number };

/**
 * Two discs that grow from the middle of the screen and fade. The animation needs no JavaScript
 * while it runs.
 */
export function PulsingDiscs({ screenWidth, screenHeight }: Props) {
  const size = screenWidth / 2;
  const place = {
    borderRadius: size / 2,
    height: size,
    left: screenWidth / 4,
    top: screenHeight / 2 - screenWidth / 4,
    width: size,
  };
  return (
    <>
      <Moving.View style={[styles.disc, place, FIRST]} />
      <Moving.View style={[styles.disc, place, SECOND]} />
    </>
  );
}

const styles = StyleSheet.create({
  disc: { backgroundColor: GREEN_GROUND, position: 'absolute' },
});
