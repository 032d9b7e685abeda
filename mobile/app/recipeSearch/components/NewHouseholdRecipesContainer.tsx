import { StyleSheet, View } from 'react-native';
import { LiveText } from '../../components/waiting/LiveText';
import { SpinningRefresh } from '../../components/waiting/SpinningRefresh';
import { GROUND_GRAY, TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { useUser } from '../../core/user/useUser';

/** Tells the user that the back end is searching for recipes that match the changed pantry. */
export function NewHouseholdRecipesContainer() {
  const household = useUser()?.household;
  if (!household?.recalculatingRecipes) return null;
  return (
    <View style={styles.banner}>
      <SpinningRefresh color={TEXT_DARK} />
      <LiveText style={styles.text}>Pantry updated, recalculating recipes...</LiveText>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    alignItems: 'center',
    backgroundColor: GROUND_GRAY,
    flexDirection: 'row',
    gap: 10,
    minHeight: 45,
    justifyContent: 'center',
  },
  text: TEXTS.small,
});
