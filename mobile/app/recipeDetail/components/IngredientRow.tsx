import type { ReactNode } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { LINED_ROW } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { IngredientAmount } from '../../ingredients/components/IngredientAmount';
import { nameOfLine } from '../../ingredients/recipeLine';
import type { RecipeIngredientEdge } from '../../recipes/catalog/recipesCatalog';

type Props = {
  recipeIngredient: RecipeIngredientEdge;
  scaleFactor?: number;
  /** Shown before the name. */
  left?: ReactNode;
  /** Shown in small letters below the name. */
  note?: string | null;
  children?: ReactNode;
  showLinkIcon?: boolean;
  disabled?: boolean;
  onPress: () => void;
};

/** An ingredient that the pantry doesn't contain, with the amount for the chosen servings. */
export const IngredientRow = ({
  recipeIngredient,
  scaleFactor,
  left,
  note,
  children,
  showLinkIcon,
  disabled,
  onPress,
}: Props) => (
  <TouchableOpacity
    accessibilityRole="button"
    disabled={disabled}
    onPress={onPress}
    style={styles.row}
  >
    {left}
    <View style={styles.words}>
      <Text style={styles.name}>
        {nameOfLine(recipeIngredient.node) || recipeIngredient.node.rawIngredientString}
      </Text>
      {!!note && (
        <Text numberOfLines={2} style={styles.note}>
          {note}
        </Text>
      )}
      {children}
    </View>
    <IngredientAmount line={recipeIngredient} scaleFactor={scaleFactor} />
    {showLinkIcon && (
      <Image source={require('../../../assets/icons/link.png')} style={styles.link} />
    )}
    {!disabled && (
      <Image
        resizeMode="contain"
        source={require('../../../assets/icons/chevron-right.png')}
        style={styles.chevron}
      />
    )}
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  row: { ...LINED_ROW, gap: 12, minHeight: 60, paddingHorizontal: 20, paddingVertical: 12 },
  words: { flex: 1 },
  name: { ...TEXTS.name, lineHeight: 21 },
  note: TEXTS.aside,
  link: { height: 30, width: 30 },
  chevron: { height: 16, opacity: 0.5, width: 16 },
});
