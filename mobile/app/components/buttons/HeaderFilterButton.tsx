import { memo } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  /** The number of active filters. */
  filterCount?: number;
  onPress?: () => void;
  /** True if the filters are shown beside the button. */
  isOpen?: boolean;
};

export const HeaderFilterButton = memo(function HeaderFilterButton({
  filterCount = 0,
  onPress,
  isOpen,
}: Props) {
  return (
    <TouchableOpacity
      accessibilityLabel={filterCount > 0 ? `Filter, ${filterCount} active` : 'Filter'}
      accessibilityRole="button"
      aria-expanded={isOpen}
      onPress={onPress}
      style={styles.button}
    >
      <Image
        resizeMode="contain"
        source={require('../../../assets/icons/filter.png')}
        style={[styles.icon, isOpen && { tintColor: THEME_GREEN }]}
      />
      <Text style={[styles.text, isOpen && { color: THEME_GREEN }]}>FILTER</Text>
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
    minHeight: 18,
    justifyContent: 'center',
    position: 'absolute',
    right: -9,
    top: -5,
    minWidth: 18,
  },
  count: TEXTS.mark,
});
