import { Image, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { RootState } from '../../core/store/state';
import type { Maybe } from '../../core/utils/maybe';
import { pluralize } from '../../core/utils/units';

/** The style of figures on a picture. */
export const FIGURE_TEXT: TextStyle = {
  color: 'white',
  fontFamily: 'Lato-Bold',
  fontSize: 13,
  textShadowColor: 'rgba(0, 0, 0, 0.6)',
  textShadowOffset: { height: 1, width: 0 },
  textShadowRadius: 3,
};

type Props = {
  /** Some ingredients are missing, so both numbers are shown. */
  renderRatio: boolean;
  availableIngredients: number;
  ingredientCount: Maybe<number>;
};

/** Shows how many of a recipe's ingredients the household has. */
export function IngredientFigure({ renderRatio, availableIngredients, ingredientCount }: Props) {
  const isPantryKnown = useSelector(({ household }: RootState) => household.hash !== null);
  // Until the pantry has loaded, "0 / 7" would be wrong.
  if (!isPantryKnown) return <View />;
  return renderRatio ? (
    <Text
      accessibilityLabel={`${availableIngredients} of ${pluralize(ingredientCount ?? 0, 'ingredient')} at home`}
      style={FIGURE_TEXT}
    >
      {`${availableIngredients} / ${ingredientCount ?? 0}`}
    </Text>
  ) : (
    <View accessibilityLabel="All ingredients at home" accessible style={styles.allHeld}>
      <Image
        source={require('../../../assets/icons/recipe/pantry-icon-white-with-shadow.png')}
        style={styles.pantry}
      />
      <Text style={FIGURE_TEXT}>{ingredientCount}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  allHeld: { alignItems: 'center', flexDirection: 'row', gap: 4 },
  pantry: { height: 18, width: 18 },
});
