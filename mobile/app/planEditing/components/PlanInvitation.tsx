import { Image, Pressable, StyleSheet, Text } from 'react-native';
import { TEXTS } from '../../core/theme/texts';
import { openAddToPlan } from './AddToPlanFAB';

/** Shown in an empty plan. It opens the ways to add something. */
export const PlanInvitation = ({ title }: { title: string }) => (
  <Pressable accessibilityRole="button" onPress={openAddToPlan} style={styles.invitation}>
    <Image
      resizeMode="contain"
      source={require('../../../assets/icons/plan/diet-large.png')}
      style={styles.food}
    />
    <Text style={styles.title}>{title}</Text>
    <Text style={TEXTS.command}>Add meals to your plan</Text>
    <Image
      resizeMode="contain"
      source={require('../../../assets/icons/plan/add-with-arrow.png')}
      style={styles.add}
    />
  </Pressable>
);

const styles = StyleSheet.create({
  invitation: { alignItems: 'center', gap: 8, padding: 30 },
  food: { height: 120, marginBottom: 8, width: 180 },
  title: TEXTS.section,
  add: { height: 56, marginTop: 12, width: 56 },
});
