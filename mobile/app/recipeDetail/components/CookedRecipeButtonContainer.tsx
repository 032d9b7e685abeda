import { LinearGradient } from 'expo-linear-gradient';
import { Image, StyleSheet, Text } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { Loading } from '../../components/waiting/Loading';
import { TEXTS } from '../../core/theme/texts';
import { useCookings } from '../../recipes/catalog/useCookings';
import { recordCooking } from '../../recipes/recordCooking';
import type { ShownRecipe } from '../recipeScreen';

function Button({ recipe }: { recipe: ShownRecipe }) {
  const { cookings, error } = useCookings(recipe.id);
  if (!cookings) return error ? <Text style={styles.error}>Error</Text> : <Loading />;
  const flame = cookings.edges.length
    ? require('../../../assets/icons/fire-red.png')
    : require('../../../assets/icons/fire-white.png');
  return (
    <ThemeButton
      icon={<Image source={flame} style={styles.flame} />}
      iconStyle={styles.icon}
      onPress={() => recordCooking(recipe)}
      style={styles.button}
      text="I Cooked This"
    />
  );
}

/**
 * The button "I cooked this" at the bottom of a recipe's web page. Its flame is red if the user has
 * cooked the recipe before.
 */
export const CookedRecipeButtonContainer = ({ recipe }: { recipe: ShownRecipe }) => (
  <LinearGradient
    colors={['rgba(255, 255, 255, 0)', 'white']}
    locations={[0, 0.6]}
    pointerEvents="box-none"
    style={styles.strip}
  >
    <Button recipe={recipe} />
  </LinearGradient>
);

const styles = StyleSheet.create({
  strip: {
    alignItems: 'center',
    bottom: 0,
    minHeight: 90,
    justifyContent: 'center',
    left: 0,
    position: 'absolute',
    right: 0,
  },
  button: { flexGrow: 0, marginTop: 0 },
  icon: { marginRight: 8 },
  flame: { height: 22, width: 22 },
  error: TEXTS.text,
});
