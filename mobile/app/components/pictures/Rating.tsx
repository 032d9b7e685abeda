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
  const whole = selectable
    ? undefined
    : ({
        accessible: true,
        accessibilityLabel: `${Number(rating.toFixed(1))} of ${count} stars`,
        accessibilityRole: 'image',
      } as const);
  return (
    <View {...whole} style={styles.row}>
      {positions.map(position => {
        const star = (
          <FontAwesome
            color={color}
            key={position}
            name={starName(position, rating)}
            size={size}
            style={selectable ? undefined : { marginRight: spacing }}
          />
        );
        // Lists show hundreds of ratings, so stars that can't be pressed get no button around them.
        if (!selectable) return star;
        return (
          <TouchableOpacity
            accessibilityLabel={`${position} of ${count} stars`}
            accessibilityRole="button"
            activeOpacity={0.6}
            key={position}
            onPress={() => onSelect?.(position)}
            style={{ marginRight: spacing }}
          >
            {star}
          </TouchableOpacity>
        );
      })}
    </View>
  );
});

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
