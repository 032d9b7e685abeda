import { Image, StyleSheet, Text, View } from 'react-native';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { Explanation } from '../../components/sheets/Explanation';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { PlanNode } from '../../plans/catalog/planFields';
import { createTemplate } from '../createTemplate';

const FEWEST_ITEMS = 4;

/** Offers to turn a plan that the household has created into a template. */
export const MakeTemplatePlanCard = ({ plan }: { plan: PlanNode }) =>
  !plan.copiedFrom &&
  plan.planitemSet.edges.length >= FEWEST_ITEMS && (
    <View style={styles.card}>
      <Image
        resizeMode="contain"
        source={require('../../../assets/icons/plan/plan-clean.png')}
        style={styles.picture}
      />
      <Text accessibilityRole="header" style={styles.title}>
        Make a Template Meal Plan
      </Text>
      <Explanation>
        Save this plan as a template so you can use it again and share it with the community.
      </Explanation>
      <ThemeButtonOutline
        onPress={() => createTemplate(plan)}
        style={styles.button}
        text="SAVE AS TEMPLATE"
      />
    </View>
  );

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    borderTopColor: LINE_GRAY,
    borderTopWidth: 5,
    gap: 10,
    padding: 24,
  },
  picture: { height: 60, width: 72 },
  title: TEXTS.section,
  button: { flexGrow: 0, marginTop: 6, minHeight: 44, width: 210 },
});
