import { type ComponentProps, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { createTransition, Moving } from '../../platform/controls/movement';
import { screen } from '../../platform/screen/screen';
import { Fab } from './Fab';

type Props = ComponentProps<typeof Fab> & {
  /** Moves the button out of sight, so that it doesn't cover the ends of the rows. */
  isAside: boolean;
};

/** The round button over a list whose rows have buttons or amounts at their ends. */
export function FabOverList({ isAside, ...fab }: Props) {
  const [hasFocus, setFocus] = useState(false);
  return (
    <View
      onBlur={() => setFocus(false)}
      onFocus={() => setFocus(true)}
      pointerEvents="box-none"
      style={styles.corner}
    >
      <Moving.View
        pointerEvents="box-none"
        style={[styles.button, SLIDING, isAside && !hasFocus && styles.aside]}
      >
        <Fab {...fab} />
      </Moving.View>
    </View>
  );
}

const SLIDING = createTransition(['transform'], 200);

const SIZE = 96;

const styles = StyleSheet.create({
  corner: { ...screen.clip, bottom: 0, height: SIZE, position: 'absolute', right: 0, width: SIZE },
  button: { flex: 1, transform: [{ translateY: 0 }] },
  aside: { transform: [{ translateY: SIZE }] },
});
