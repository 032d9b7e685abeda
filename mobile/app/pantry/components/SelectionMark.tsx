import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, TouchableOpacity } from 'react-native';
import { Tick } from '../../components/buttons/Tick';

type Props = {
  /** What can be selected. Lists reuse their rows for something else. */
  id?: string;
  selected: boolean;
  onPress: () => void;
  name?: string | null;
};

/** Shows whether a row is selected, and bounces when that changes. */
export function SelectionMark({ id, selected, onPress, name }: Props) {
  const [size] = useState(() => new Animated.Value(1));
  const shown = useRef({ id, selected });

  useEffect(() => {
    const before = shown.current;
    shown.current = { id, selected };
    if (before.id !== id || before.selected === selected) return;
    size.setValue(0.6);
    Animated.spring(size, { toValue: 1, friction: 4, tension: 180, useNativeDriver: true }).start();
  }, [id, selected, size]);

  return (
    <TouchableOpacity
      accessibilityLabel={`Select ${name ?? 'this'}`}
      accessibilityRole="checkbox"
      aria-checked={selected}
      hitSlop={12}
      onPress={onPress}
      style={styles.mark}
    >
      <Animated.View style={{ transform: [{ scale: size }] }}>
        <Tick isSet={selected} />
      </Animated.View>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  mark: { alignItems: 'center', height: 44, justifyContent: 'center', width: 44 },
});
