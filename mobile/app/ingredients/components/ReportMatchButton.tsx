import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { NavigationService } from '../../core/navigation/navigationService';
import { REPORT_TYPE } from '../../core/reports/reportOptions';
import { useSheet } from '../../core/sheets';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { RecipeLine } from '../recipeLine';

type Props = { line: RecipeLine; productId?: string; fromDirections?: boolean };

/** Opens the form for telling that a product doesn't fit a recipe's ingredient. */
export function ReportMatchButton({ line, productId, fromDirections }: Props) {
  const { closeSheet } = useSheet();
  const report = () => {
    NavigationService.navigate('ReportContainer', {
      type: fromDirections ? REPORT_TYPE.INGREDIENT_MATCH_DIRECTIONS : REPORT_TYPE.INGREDIENT_MATCH,
      id: line.id ?? '',
      additionalParams: { recipeIngredientId: line.id, productId },
    });
    closeSheet();
  };
  return (
    <TouchableOpacity accessibilityRole="button" onPress={report} style={styles.report}>
      <Text style={styles.reportText}>Report a Problem</Text>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  report: { alignSelf: 'center', padding: 14 },
  reportText: { ...TEXTS.label, color: TEXT_SOFT },
});
