import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { DEFAULT_SUBSTITUTION_LEVEL, describeMatch } from '../../accounts/substitutionLevels';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { GROUND_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { useUser } from '../../core/user/useUser';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import { type MatchedPurchase, nameOfFood, type RecipeLine } from '../recipeLine';

const Bold = ({ children }: { children: string }) => <Text style={styles.bold}>{children}</Text>;

type InsteadProps = { purchase?: MatchedPurchase; line: RecipeLine };

/** A note such as "Use Margarine instead of Butter". */
export function UseInstead({ purchase, line }: InsteadProps) {
  const substitute = purchase?.product?.coreIngredient?.name || line.baseIngredient || '';
  return (
    <Text style={styles.band}>
      Use <Bold>{capitalizeEveryWordInString(substitute)}</Bold> instead of{' '}
      <Bold>{nameOfFood(line)}</Bold>
    </Text>
  );
}

/** Tells how much a substitute may differ from the recipe's ingredient. */
export function SubstitutionLimit({ canEdit }: { canEdit: boolean }) {
  const { closeSheet } = useSheet();
  const level = useUser()?.household?.substitutionLevel ?? DEFAULT_SUBSTITUTION_LEVEL;
  const { label, color } = describeMatch(level);
  const edit = () => {
    closeSheet();
    NavigationService.navigate('SubstitutionSettingsContainer');
  };
  return (
    <View style={styles.limit}>
      <Text style={styles.limitText}>
        Substitutions are enabled up to <Text style={[styles.bold, { color }]}>{label}</Text>
      </Text>
      {canEdit && (
        <TouchableOpacity accessibilityRole="button" hitSlop={12} onPress={edit}>
          <Text style={styles.edit}>EDIT</Text>
        </TouchableOpacity>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bold: { fontFamily: 'Lato-Bold' },
  band: {
    ...TEXTS.small,
    backgroundColor: GROUND_GRAY,
    paddingHorizontal: 20,
    paddingVertical: 10,
    textAlign: 'center',
  },
  limit: {
    alignItems: 'center',
    backgroundColor: GROUND_GRAY,
    flexDirection: 'row',
    gap: 10,
    justifyContent: 'space-between',
    paddingHorizontal: 20,
    paddingVertical: 10,
  },
  limitText: { ...TEXTS.small, flexShrink: 1 },
  edit: TEXTS.action,
});
