import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { pluralize } from '../../core/utils/units';

export type ListActions = { onPrint: () => void; onCopyToClipboard: () => void };

type Props = {
  /** The number of rows that are still to buy. */
  count: number;
  /** Missing while the screen shows a recipe instead of the list. */
  onOptions?: () => void;
};

export const ShoppingListHeader = ({ count, onOptions }: Props) => (
  <View style={styles.header}>
    <View style={styles.texts}>
      <Text accessibilityRole="header" style={styles.title}>
        Shopping List
      </Text>
      <Text style={styles.count}>{pluralize(count, 'ITEM', true)}</Text>
    </View>
    {onOptions && (
      <TouchableOpacity
        accessibilityLabel="Shopping list options"
        accessibilityRole="button"
        hitSlop={8}
        onPress={onOptions}
        style={styles.options}
      >
        <Image source={require('../../../assets/icons/options.png')} style={styles.icon} />
      </TouchableOpacity>
    )}
  </View>
);

const styles = StyleSheet.create({
  header: {
    alignItems: 'center',
    flexDirection: 'row',
    minHeight: 60,
    paddingHorizontal: 20,
    paddingTop: 10,
  },
  texts: { flex: 1, gap: 4 },
  title: TEXTS.title,
  count: TEXTS.group,
  options: { alignItems: 'center', height: 45, justifyContent: 'center', width: 42 },
  icon: { height: 26, tintColor: TEXT_DARK, width: 26 },
});
