import FontAwesome from '@expo/vector-icons/FontAwesome';
import { memo } from 'react';
import { StyleSheet, TouchableOpacity, View } from 'react-native';

type Props = {
  rating?: number;
  /** The number of stars. */
  count?: number;
  color?: string;
  size?: number;
  spacing?: number;
  selectable?: boolean;
  onSelect?: (position: number) => void;
};

function starName(position: number, rating: number) {
  if (position <= rating) return 'star';
  return position <= rating + 0.5 ? 'star-half-o' : 'star-o';
}

export const Rating = memo(function Rating({
  rating = 0,
  count = 5,
  color = 'white',
  size = 20,
  spacing = 0,
  selectable = false,
  onSelect,
}: Props) {
  const positions = Array.from({ length: count }, (_, index) => index + 1);
  if (!selectable) {
    // Lists show hundreds of ratings, so all stars are one text.
    const [first, ...others] = positions.map(position => starName(position, rating));
    return (
      <FontAwesome
        accessibilityLabel={`${Number(rating.toFixed(1))} of ${count} stars`}
        accessibilityRole="image"
        accessible
        color={color}
        name={first}
        size={size}
        style={{ letterSpacing: spacing }}
      >
        {others.map(name => String.fromCodePoint(Number(FontAwesome.glyphMap[name]))).join('')}
      </FontAwesome>
    );
  }
  return (
    <View style={styles.row}>
      {positions.map(position => (
        <TouchableOpacity
          accessibilityLabel={`${position} of ${count} stars`}
          accessibilityRole="button"
          activeOpacity={0.6}
          key={position}
          onPress={() => onSelect?.(position)}
          style={{ marginRight: spacing }}
        >
          <FontAwesome color={color} name={starName(position, rating)} size={size} />
        </TouchableOpacity>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
