import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { IconButton } from '../../components/buttons/IconButton';
import { TEXTS } from '../../core/theme/texts';
import { activeFilters } from '../filterKinds';

type Props = { filters: Parameters<typeof activeFilters>[0] };

/** Shows each active filter with a cross that removes it. */
export const ActiveFilterChips = ({ filters }: Props) =>
  activeFilters(filters).map(({ id, text, onRemove }) => (
    <View key={id} style={styles.chip}>
      <Text style={styles.text}>{text}</Text>
      <IconButton
        color="white"
        label={`Remove ${text}`}
        name="times-circle-o"
        onPress={onRemove}
        size={17}
      />
    </View>
  ));

type StripProps = Props & {
  /** The number of results, such as "12 recipes". Missing while nothing narrows them. */
  found?: string;
};

/**
 * Shows the number of results and the active filters. The strip keeps its height without them, so
 * that the first filter neither moves nor hides what is below.
 */
export const ActiveFilterStrip = ({ filters, found }: StripProps) => (
  <ScrollView
    contentContainerStyle={styles.content}
    horizontal
    showsHorizontalScrollIndicator={false}
    style={styles.strip}
  >
    {!!found && !filters.loadingFilteredResults && (
      <Text style={styles.count}>{found.toUpperCase()}</Text>
    )}
    <ActiveFilterChips filters={filters} />
  </ScrollView>
);

const CHIP_HEIGHT = 26;

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  content: {
    alignItems: 'center',
    gap: 10,
    minHeight: CHIP_HEIGHT + 10,
    paddingHorizontal: 15,
    paddingVertical: 5,
  },
  count: TEXTS.note,
  chip: {
    alignItems: 'center',
    backgroundColor: '#066FA5',
    borderRadius: 13,
    flexDirection: 'row',
    gap: 6,
    minHeight: CHIP_HEIGHT,
    paddingLeft: 12,
    paddingRight: 6,
  },
  text: TEXTS.mark,
});
