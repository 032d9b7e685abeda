import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, TouchableOpacity } from 'react-native';
import { Tick } from '../../components/buttons/Tick';

type Props = { selected: boolean; onPress: () => void; name?: string | null };

/** Shows whether a row is selected, and bounces when that changes. */
export function SelectionMark({ selected, onPress, name }: Props) {
  const [size] = useState(() => new Animated.Value(1));
  const shown = useRef(selected);

  useEffect(() => {
    if (shown.current === selected) return;
    shown.current = selected;
    size.setValue(0.6);
    Animated.spring(size, { toValue: 1, friction: 4, tension: 180, useNativeDriver: true }).start();
  }, [selected, size]);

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
