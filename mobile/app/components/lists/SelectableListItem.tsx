import { memo } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { Tick } from '../buttons/Tick';
import { useLatestCallback } from '../hooks/useLatestCallback';
import { CustomImage } from '../pictures/CustomImage';

type Props<Item> = {
  item: Item;
  name?: string;
  imageUrl?: string;
  selected?: boolean;
  disabled?: boolean;
  onToggle?: (item: Item) => void;
};

type RowProps = Omit<Props<unknown>, 'item' | 'onToggle'> & { onPress: () => void };

const SelectableRow = memo(
  ({ name, imageUrl, selected = false, disabled = false, onPress }: RowProps) => (
    <TouchableOpacity
      accessibilityLabel={name}
      accessibilityRole="checkbox"
      aria-checked={selected}
      activeOpacity={0.8}
      disabled={disabled}
      onPress={onPress}
      style={styles.row}
    >
      <CustomImage source={{ uri: imageUrl }} style={styles.picture} />
      <Text style={styles.name}>{name}</Text>
      <View style={styles.mark}>
        <Tick isSet={selected} />
      </View>
    </TouchableOpacity>
  ),
  (shown, next) => shown.selected === next.selected,
);

/**
 * A product to choose. Because it is used in long lists, it only renders again when `selected`
 * changes.
 */
export const SelectableListItem = <Item,>({ item, onToggle, ...row }: Props<Item>) => (
  <SelectableRow {...row} onPress={useLatestCallback(() => onToggle?.(item))} />
);

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', padding: 15 },
  picture: { height: 55, width: 70 },
  name: { ...TEXTS.name, ...FILLS_ROW, marginLeft: 20 },
  mark: { alignItems: 'flex-end', width: 35 },
});
