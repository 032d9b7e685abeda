import { Animated, View } from 'react-native';
import { ResponsiveStyleSheet } from '../../core/theme/responsive';

const GAP = 5;
const MARGIN = 15;

type Props = { count: number; index: number; progress: Animated.Value; width: number };

/** Shows one bar for each picture. The current one fills until the next picture is shown. */
export function SlideshowBars({ count, index, progress, width }: Props) {
  const barWidth = (width - 2 * MARGIN) / count - GAP;
  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [-barWidth / 2, 0] });
  return (
    <View style={styles.bars}>
      {Array.from({ length: count }, (_, position) => position).map(position => (
        <View key={position} style={[styles.bar, position >= index && styles.barToCome]} />
      ))}
      {count > 1 && (
        <Animated.View
          style={[
            styles.activeBar,
            {
              left: (barWidth + GAP) * index + GAP / 2,
              transform: [{ translateX }, { scaleX: progress }],
              width: barWidth,
            },
          ]}
        />
      )}
    </View>
  );
}

const styles = ResponsiveStyleSheet.create({
  bars: { flexDirection: 'row', marginHorizontal: MARGIN },
  bar: {
    backgroundColor: 'white',
    flex: 1,
    height: 2,
    marginLeft: GAP / 2,
    marginRight: GAP / 2,
  },
  barToCome: { opacity: 0.5 },
  activeBar: { backgroundColor: 'white', height: 2, position: 'absolute' },
});
