import { Image, StyleSheet, View } from 'react-native';
import { THEME_GREEN } from '../../core/theme/colors';
import { openIngredientSheet } from '../../ingredients/openIngredientSheet';
import type { RecipeIngredientEdge } from '../../recipes/catalog/recipesCatalog';
import { IngredientRow } from './IngredientRow';

type Props = {
  recipe: { id: string };
  recipeIngredient: RecipeIngredientEdge;
  scaleFactor?: number;
  /** Called instead of opening the ingredient's sheet. */
  onOpen?: () => void;
  showLinkIcon?: boolean;
  noIcon?: boolean;
  disabled?: boolean;
};

/** An ingredient for which the household has nothing. */
export const MissingIngredientItem = ({ recipe, noIcon, onOpen, ...line }: Props) => {
  const { recipeIngredient } = line;
  const productId = recipeIngredient.node.coreIngredient?.defaultProductId;
  return (
    <IngredientRow
      {...line}
      left={
        !noIcon && (
          <View style={styles.ring}>
            <Image source={require('../../../assets/icons/cart/bt-more.png')} style={styles.plus} />
          </View>
        )
      }
      note={recipeIngredient.node.preparationNotes}
      onPress={onOpen ?? (() => openIngredientSheet({ recipe, recipeIngredient, productId }))}
    />
  );
};

const styles = StyleSheet.create({
  ring: {
    alignItems: 'center',
    borderColor: THEME_GREEN,
    borderRadius: 15,
    borderWidth: 1.5,
    height: 30,
    justifyContent: 'center',
    width: 30,
  },
  plus: { height: 16, tintColor: THEME_GREEN, width: 16 },
});
