import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { OptionsButton } from '../../components/buttons/HeaderButtons';
import { TEXTS } from '../../core/theme/texts';
import { pluralize } from '../../core/utils/units';

export type ListActions = { onPrint: () => void; onCopyToClipboard: () => void };

type Props = {
  /** The number of rows that are still to buy. */
  count: number;
  /** Missing while the screen shows a recipe instead of the list. */
  onOptions?: () => void;
};

export const ShoppingListHeader = memo(({ count, onOptions }: Props) => (
  <View style={styles.header}>
    <View style={styles.texts}>
      <Text accessibilityRole="header" style={styles.title}>
        Shopping List
      </Text>
      <Text style={styles.count}>{pluralize(count, 'ITEM', true)}</Text>
    </View>
    {onOptions && <OptionsButton label="Shopping list options" onPress={onOptions} />}
  </View>
));

const styles = StyleSheet.create({
  header: {
    alignItems: 'center',
    flexDirection: 'row',
    minHeight: 60,
    paddingBottom: 5,
    paddingLeft: 20,
    paddingRight: 10,
    paddingTop: 10,
  },
  texts: { flex: 1, gap: 4 },
  title: TEXTS.title,
  count: TEXTS.group,
});
