import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { LINE_GRAY, TEXT_DARK, TEXT_SOFT } from '../../core/theme/colors';
import { getIngredientUnitQuantityString } from '../../core/utils/ingredientAmounts';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import type { RecipeIngredientEdge } from '../../recipes/catalog/recipesCatalog';

type Props = {
  recipeIngredient: RecipeIngredientEdge;
  scaleFactor?: number;
  /** Before the name. */
  left?: ReactNode;
  /** Under the name, as wide as it. */
  children?: ReactNode;
  showLinkIcon?: boolean;
  disabled?: boolean;
  onPress?: () => void;
};

/** A line of a recipe: what, prepared how, and how much of it for the chosen servings. */
export function IngredientRow({
  recipeIngredient,
  scaleFactor,
  left,
  children,
  showLinkIcon,
  disabled,
  onPress,
}: Props) {
  const { baseIngredient, rawIngredientString } = recipeIngredient.node;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      activeOpacity={0.7}
      disabled={disabled || !onPress}
      onPress={onPress}
      style={styles.row}
    >
      {left}
      <View style={styles.text}>
        <Text style={styles.name}>
          {capitalizeEveryWordInString(baseIngredient || rawIngredientString || '')}
        </Text>
        {children}
      </View>
      <Text style={styles.quantity}>
        {getIngredientUnitQuantityString(recipeIngredient, scaleFactor)}
      </Text>
      {showLinkIcon && <FontAwesome color={TEXT_SOFT} name="link" size={18} />}
      {!!onPress && <FontAwesome color="#BBB" name="angle-right" size={22} />}
    </TouchableOpacity>
  );
}

export const IngredientNote = ({ children }: { children: ReactNode }) =>
  !!children && (
    <Text numberOfLines={2} style={styles.note}>
      {children}
    </Text>
  );

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    flexDirection: 'row',
    gap: 12,
    marginLeft: 20,
    minHeight: 60,
    paddingRight: 20,
    paddingVertical: 10,
  },
  text: { flex: 1, gap: 2 },
  name: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 17, lineHeight: 22 },
  note: { color: TEXT_SOFT, fontFamily: 'Lato-Italic', fontSize: 14, lineHeight: 19 },
  quantity: {
    color: TEXT_DARK,
    flexShrink: 1,
    fontFamily: 'Lato-Bold',
    fontSize: 16,
    maxWidth: '40%',
    textAlign: 'right',
  },
});
