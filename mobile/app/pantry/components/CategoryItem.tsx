import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { Tick } from '../../components/buttons/Tick';
import { TEXT_SOFT } from '../../core/theme/colors';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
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
    <Tick isSet={selected} />
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  category: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 10,
    minHeight: 54,
    paddingHorizontal: 20,
  },
  position: { ...TEXTS.label, color: TEXT_SOFT, width: 22 },
  categoryName: { ...TEXTS.name, ...FILLS_ROW },
});
