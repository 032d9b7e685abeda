import FontAwesome from '@expo/vector-icons/FontAwesome';
import { memo } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { THEME_GREEN, WARNING_RED } from '../../core/theme/colors';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { capitalize } from '../../core/utils/text';
import { useLatestCallback } from '../hooks/useLatestCallback';

type Marks = {
  /** True if the pantry already contains it, so that the row can't be pressed. */
  available?: boolean;
  hideIcon?: boolean;
  removeIcon?: boolean;
  addIcon?: boolean;
};

type Props<Edge> = Marks & {
  item: Edge;
  onAdd: (item: Edge) => void;
};

function Mark({ available, hideIcon, removeIcon, addIcon }: Marks) {
  if (hideIcon) return null;
  if (available) return <FontAwesome color={THEME_GREEN} name="check-circle" size={30} />;
  if (removeIcon || addIcon) {
    const color = removeIcon ? WARNING_RED : THEME_GREEN;
    return (
      <View style={[styles.ring, { borderColor: color }]}>
        <FontAwesome color={color} name={removeIcon ? 'minus' : 'plus'} size={12} />
      </View>
    );
  }
  return (
    <Image
      source={require('../../../assets/icons/shoppingList/green-plus-with-border.png')}
      style={styles.plus}
    />
  );
}

const IngredientRow = memo(
  ({ name, onPress, ...marks }: Marks & { name: string; onPress: () => void }) => (
    <TouchableOpacity
      accessibilityLabel={marks.removeIcon && !marks.available ? `Remove ${name}` : undefined}
      accessibilityRole="button"
      disabled={marks.available}
      onPress={onPress}
      style={styles.row}
    >
      <Text style={styles.name}>{capitalize(name)}</Text>
      <Mark {...marks} />
    </TouchableOpacity>
  ),
  (shown, next) => shown.available === next.available,
);

/**
 * A row for an ingredient to add. It only renders again when `available` changes, so another
 * ingredient needs another `key`.
 */
export const IngredientItem = <Edge extends { node: { name?: string | null } }>({
  item,
  onAdd,
  ...marks
}: Props<Edge>) => (
  <IngredientRow
    {...marks}
    name={item.node.name ?? ''}
    onPress={useLatestCallback(() => onAdd(item))}
  />
);

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    flexDirection: 'row',
    minHeight: 50,
    paddingHorizontal: 15,
    paddingVertical: 10,
  },
  name: { ...TEXTS.name, ...FILLS_ROW, marginRight: 15 },
  ring: {
    alignItems: 'center',
    borderRadius: 11,
    borderWidth: 1,
    height: 22,
    justifyContent: 'center',
    width: 22,
  },
  plus: { height: 25, width: 25 },
});
