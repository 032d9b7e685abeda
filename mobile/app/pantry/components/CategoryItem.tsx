import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { CONTROL_GRAY, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { EditableCategoryEdge } from '../catalog/pantryCategoriesCatalog';

type Props = {
  item: EditableCategoryEdge;
  index: number;
  selected: boolean;
  onToggle: (item: EditableCategoryEdge) => void;
};

/** A category in a checklist. */
export const CategoryItem = ({ item, index, selected, onToggle }: Props) => (
  <TouchableOpacity
    accessibilityRole="checkbox"
    activeOpacity={0.8}
    aria-checked={selected}
    onPress={() => onToggle(item)}
    style={styles.category}
  >
    <Text style={styles.position}>{index + 1}</Text>
    <Text numberOfLines={1} style={styles.categoryName}>
      {item.node.name}
    </Text>
    <View style={[styles.tick, selected && styles.ticked]}>
      {selected && <Text style={styles.tickMark}>✓</Text>}
    </View>
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  category: {
    alignItems: 'center',
    flexDirection: 'row',
    minHeight: 54,
    paddingHorizontal: 20,
  },
  position: { ...TEXTS.label, color: TEXT_SOFT, width: 32 },
  categoryName: { ...TEXTS.name, flex: 1 },
  tick: {
    alignItems: 'center',
    borderColor: CONTROL_GRAY,
    borderRadius: 13,
    borderWidth: 2,
    height: 26,
    justifyContent: 'center',
    width: 26,
  },
  ticked: { backgroundColor: THEME_GREEN, borderColor: THEME_GREEN },
  tickMark: { color: 'white', fontFamily: 'Lato-Black', fontSize: 14, lineHeight: 18 },
});
