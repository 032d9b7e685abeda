import { memo } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';

type Props = {
  /** How many filters are active. */
  filterCount?: number;
  onPress?: () => void;
};

export const HeaderFilterButton = memo(function HeaderFilterButton({
  filterCount = 0,
  onPress,
}: Props) {
  return (
    <TouchableOpacity
      accessibilityLabel={filterCount > 0 ? `Filter, ${filterCount} active` : 'Filter'}
      accessibilityRole="button"
      onPress={onPress}
      style={styles.button}
    >
      <Image
        resizeMode="contain"
        source={require('../../../assets/icons/filter.png')}
        style={styles.icon}
      />
      <Text style={styles.text}>FILTER</Text>
      {filterCount > 0 && (
        <View style={styles.badge}>
          <Text style={styles.count}>{filterCount}</Text>
        </View>
      )}
    </TouchableOpacity>
  );
});

const styles = StyleSheet.create({
  button: { alignItems: 'center', marginLeft: 15, marginTop: 4 },
  icon: { height: 23, width: 23 },
  text: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 10, marginTop: 5 },
  badge: {
    alignItems: 'center',
    backgroundColor: THEME_GREEN,
    borderRadius: 9,
    height: 18,
    justifyContent: 'center',
    position: 'absolute',
    right: -9,
    top: -5,
    width: 18,
  },
  count: { color: 'white', fontFamily: 'Lato-Black', fontSize: 10 },
});
