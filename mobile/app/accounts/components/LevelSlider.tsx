import { useEffect, useRef } from 'react';
import { Animated, StyleSheet, Text, View } from 'react-native';
import { TEXTS } from '../../core/theme/texts';
import { Slider } from '../../platform/controls/Slider';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';

const LEVELS = [1, 2, 3, 4];
const UNFILLED = '#EAECF0';

type Props = {
  level: number;
  colorOf: (level: number) => string;
  onChange: (level: number) => void;
};

/** One step of the numbered slider. It grows when it is selected. */
function Stop({ level, isChosen, color }: { level: number; isChosen: boolean; color: string }) {
  const size = useRef(new Animated.Value(30)).current;
  useEffect(() => {
    Animated.timing(size, {
      toValue: isChosen ? 35 : 30,
      duration: 400,
      useNativeDriver: false,
    }).start();
  }, [isChosen, size]);
  return (
    <Animated.View style={[styles.stop, { backgroundColor: color, height: size, width: size }]}>
      <Text style={styles.number}>{level - 1}</Text>
    </Animated.View>
  );
}

export const LevelSlider = ({ level, colorOf, onChange }: Props) => (
  <View style={styles.slider}>
    <Slider
      accessibilityLabel="Max substitution level"
      maximumTrackTintColor={UNFILLED}
      maximumValue={4}
      minimumTrackTintColor={colorOf(level)}
      minimumValue={1}
      onValueChange={onChange}
      step={1}
      style={{ height: PLATFORM_STYLES.hasNumberedSlider ? 50 : 40, width: '100%' }}
      thumbTintColor={colorOf(level)}
      value={level}
    />
    {PLATFORM_STYLES.hasNumberedSlider && (
      <View pointerEvents="none" style={styles.stops}>
        {LEVELS.map(stop => (
          <Stop
            color={stop <= level ? colorOf(stop) : UNFILLED}
            isChosen={stop === level}
            key={stop}
            level={stop}
          />
        ))}
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  slider: { alignSelf: 'center', maxWidth: 420, width: '100%' },
  stops: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  stop: { alignItems: 'center', borderRadius: 18, justifyContent: 'center' },
  number: TEXTS.onColor,
});
