import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, View } from 'react-native';
import { PressableIfUseful } from '../../components/buttons/PressableIfUseful';
import { GREEN_TEXT, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import dayjs from '../../core/utils/dayjs';
import type { Section } from '../planRows';

type Props = {
  section: Section;
  isToday?: boolean;
  /** Shows the name above the date. */
  isColumn?: boolean;
  onAdd?: () => void;
};

/** The heading of a section, such as "Monday MARCH 3RD" or the name of a category. */
export function PlanSectionHeader({ section: { key, name }, isToday, isColumn, onAdd }: Props) {
  const date = /^\d{4}-/.test(key) && dayjs(key).format('MMMM Do').toUpperCase();
  return (
    <PressableIfUseful
      accessibilityLabel={onAdd && `Add to ${name}`}
      onPress={onAdd}
      style={[styles.row, isColumn && styles.columnHeader]}
    >
      <View style={[styles.texts, isColumn && styles.columnTexts]}>
        <Text
          accessibilityRole="header"
          style={[styles.name, isColumn && styles.columnName, isToday && styles.today]}
        >
          {name}
        </Text>
        {!!date && <Text style={[styles.date, isToday && styles.today]}>{date}</Text>}
      </View>
      {onAdd && (
        <View style={[styles.add, isColumn && styles.addToColumn]}>
          <FontAwesome color="white" name="plus" size={13} />
        </View>
      )}
    </PressableIfUseful>
  );
}

const styles = StyleSheet.create({
  // The "+" stands beside the texts, because the floating button would cover it at the margin.
  row: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 12,
    minHeight: 48,
    paddingHorizontal: 20,
    paddingTop: 10,
  },
  // As high as a heading with a date, so that the columns begin on one line.
  columnHeader: { alignItems: 'flex-start', minHeight: 57, paddingBottom: 8, paddingHorizontal: 0 },
  texts: { alignItems: 'baseline', flexDirection: 'row', flexShrink: 1, flexWrap: 'wrap', gap: 8 },
  columnTexts: { alignItems: 'flex-start', flexDirection: 'column', gap: 2 },
  name: TEXTS.section,
  columnName: { fontSize: 15 },
  date: TEXTS.group,
  today: { color: GREEN_TEXT },
  add: {
    alignItems: 'center',
    backgroundColor: THEME_GREEN,
    borderRadius: 13,
    height: 26,
    justifyContent: 'center',
    width: 26,
  },
  // A column is too narrow for a "+" beside the date.
  addToColumn: { height: 22, position: 'absolute', right: 0, top: 8, width: 22 },
});
