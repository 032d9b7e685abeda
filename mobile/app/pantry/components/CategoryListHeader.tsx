import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { GREEN_TEXT, LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { pluralize } from '../../core/utils/units';

type Props = {
  categoryName: string;
  totalCount?: number | null;
  onHeaderPressed?: () => void;
  /** Missing for categories with a fixed order. */
  onSort?: () => void;
  sortName?: string;
  onSelect?: () => void;
  selectText: string;
};

/**
 * The header of a category: its name, sort order and count, and the button that starts selecting.
 */
export const CategoryListHeader = ({
  categoryName,
  totalCount,
  onHeaderPressed,
  onSort,
  sortName = 'Sort',
  onSelect,
  selectText,
}: Props) => (
  <View style={styles.header}>
    <View style={styles.category}>
      <View accessibilityRole="header">
        <TouchableOpacity
          accessibilityRole={onHeaderPressed && 'button'}
          disabled={!onHeaderPressed}
          onPress={onHeaderPressed}
        >
          <Text numberOfLines={2} style={styles.name}>
            {categoryName}
          </Text>
        </TouchableOpacity>
      </View>
      {!!onSort && (
        <TouchableOpacity
          accessibilityLabel={`Sort: ${sortName}`}
          accessibilityRole="button"
          hitSlop={8}
          onPress={onSort}
          style={styles.sort}
        >
          <FontAwesome color={GREEN_TEXT} name="chevron-down" size={11} />
          <Text style={styles.control}>{sortName}</Text>
        </TouchableOpacity>
      )}
    </View>
    {!!totalCount && (
      <View style={styles.selection}>
        <Text style={styles.count}>{pluralize(totalCount, 'ITEM', true)}</Text>
        {!!onSelect && (
          <TouchableOpacity
            accessibilityRole="button"
            hitSlop={8}
            onPress={onSelect}
            style={styles.select}
          >
            <Text style={styles.control}>{selectText}</Text>
          </TouchableOpacity>
        )}
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  header: {
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    flexDirection: 'row',
    gap: 16,
    paddingBottom: 10,
    paddingHorizontal: 20,
  },
  category: { flex: 1 },
  name: { ...TEXTS.page, lineHeight: 30 },
  sort: {
    alignItems: 'center',
    alignSelf: 'flex-start',
    flexDirection: 'row',
    gap: 6,
    minHeight: 28,
  },
  control: TEXTS.action,
  selection: { alignItems: 'flex-end', justifyContent: 'space-between' },
  count: { ...TEXTS.group, lineHeight: 30 },
  select: { minHeight: 28, justifyContent: 'center' },
});
