import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { RootState } from '../../core/store/state';
import { TEXTS } from '../../core/theme/texts';
import { capitalize } from '../../core/utils/text';

type Props = { submittedSearchTerm: string; activeProductCategoryFilters: string[] };

/** Hidden while the user selects purchases. */
export function ProductListHeader({ submittedSearchTerm, activeProductCategoryFilters }: Props) {
  const isSelecting = useSelector(
    ({ productOptionsCards }: RootState) => !!productOptionsCards.visibleOptions.singleton,
  );
  if (isSelecting) return null;
  const title = submittedSearchTerm
    ? 'Searching All Products'
    : capitalize(activeProductCategoryFilters[0] ?? '');
  return (
    <View style={styles.header}>
      {!!title && (
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      )}
      <Text style={styles.explanation}>Select products to add to your pantry.</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: 4, paddingBottom: 10, paddingHorizontal: 20, paddingTop: 5 },
  title: TEXTS.page,
  explanation: TEXTS.note,
});
