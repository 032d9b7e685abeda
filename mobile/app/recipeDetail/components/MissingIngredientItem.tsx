import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, View } from 'react-native';
import { THEME_GREEN } from '../../core/theme/colors';
import type { RecipeIngredientEdge } from '../../recipes/catalog/recipesCatalog';
import type { ShownRecipe } from '../recipeScreen';
import { IngredientNote, IngredientRow } from './IngredientRow';

type Props = {
  recipe: ShownRecipe;
  recipeIngredient: RecipeIngredientEdge;
  scaleFactor?: number;
  /** In place of the ingredient's own sheet. */
  onOpen?: () => void;
  showLinkIcon?: boolean;
  noIcon?: boolean;
  disabled?: boolean;
};

/** A line that the household has nothing for. */
export const MissingIngredientItem = ({ noIcon, onOpen, ...line }: Props) => (
  <IngredientRow
    {...line}
    left={
      !noIcon && (
        <View style={styles.add}>
          <FontAwesome color={THEME_GREEN} name="plus" size={14} />
        </View>
      )
    }
    onPress={onOpen}
  >
    <IngredientNote>{line.recipeIngredient.node.preparationNotes}</IngredientNote>
  </IngredientRow>
);

const styles = StyleSheet.create({
  add: {
    alignItems: 'center',
    borderColor: THEME_GREEN,
    borderRadius: 15,
    borderWidth: 1,
    height: 30,
    justifyContent: 'center',
    width: 30,
  },
});
