import { type ComponentProps, memo, type Ref, useImperativeHandle, useState } from 'react';
import { type ScrollViewProps, StyleSheet, View } from 'react-native';
import { createTransition, Moving } from '../../platform/controls/movement';
import { screen } from '../../platform/screen/screen';
import { useScrollsDown } from '../hooks/useScrollsDown';
import { Fab } from './Fab';

export type FabOverListRef = Required<Pick<ScrollViewProps, 'onScroll'>>;

type Props = ComponentProps<typeof Fab> & {
  /** The list calls its `onScroll`, so that only the button renders when the user turns. */
  ref: Ref<FabOverListRef>;
};

/**
 * The round button over a list whose rows have buttons or amounts at their ends. It moves out of
 * sight while the user scrolls down.
 */
export const FabOverList = memo(function FabOverList({ ref, ...fab }: Props) {
  const { scrollsDown, onScroll } = useScrollsDown();
  useImperativeHandle(ref, () => ({ onScroll }), [onScroll]);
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
        style={[styles.button, SLIDING, scrollsDown && !hasFocus && styles.aside]}
      >
        <Fab {...fab} />
      </Moving.View>
    </View>
  );
});

const SLIDING = createTransition(['transform'], 200);

const SIZE = 96;

const styles = StyleSheet.create({
  corner: { ...screen.clip, bottom: 0, height: SIZE, position: 'absolute', right: 0, width: SIZE },
  button: { flex: 1, transform: [{ translateY: 0 }] },
  aside: { transform: [{ translateY: SIZE }] },
});
