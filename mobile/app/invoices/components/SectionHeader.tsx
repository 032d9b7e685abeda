import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { IconButton } from '../../components/buttons/IconButton';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { Section } from '../invoiceSections';

type Props = {
  section: Section;
  allSelected: boolean;
  onToggleAll: () => void;
  onExplain: () => void;
};

/** Shows how many purchases a section has, and a button that selects them all. */
export function SectionHeader({ section, allSelected, onToggleAll, onExplain }: Props) {
  const isAside = section.kind === 'NOT_IMPORTED';
  return (
    <View style={styles.header}>
      <Text accessibilityRole="header" style={[styles.title, isAside && styles.aside]}>
        {section.title}
      </Text>
      {isAside && (
        <IconButton
          color={TEXT_SOFT}
          hitSlop={10}
          label="Why these were not imported"
          name="info-circle"
          onPress={onExplain}
          size={18}
        />
      )}
      {section.kind !== 'UNIDENTIFIED' && (
        <TouchableOpacity
          accessibilityRole="button"
          hitSlop={10}
          onPress={onToggleAll}
          style={styles.all}
        >
          <Text style={styles.allText}>{allSelected ? 'UNSELECT ALL' : 'SELECT ALL'}</Text>
        </TouchableOpacity>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    alignItems: 'center',
    backgroundColor: 'white',
    flexDirection: 'row',
    gap: 8,
    paddingBottom: 8,
    paddingHorizontal: 20,
    paddingTop: 22,
  },
  title: TEXTS.section,
  aside: { color: TEXT_SOFT },
  all: { marginLeft: 'auto' },
  allText: TEXTS.action,
});
