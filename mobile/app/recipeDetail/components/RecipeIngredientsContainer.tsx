import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { SetDefaultStoreModal } from '../../carts/components/SetDefaultStoreModal';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { CustomImage } from '../../components/pictures/CustomImage';
import { FadingPlaceholder } from '../../components/waiting/FadingPlaceholder';
import { openSheet } from '../../core/sheets';
import { THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { pluralize } from '../../core/utils/units';
import { ListHeading } from '../../recipes/components/ListHeading';
import { MissingIngredientsNote } from '../../recipes/components/MissingIngredientsNote';
import { removeRecipeFromShoppingList } from '../../shoppingList/shoppingActions';
import { selectRecipe } from '../../shoppingList/shoppingState';
import type { RecipeIngredients } from '../recipeScreen';
import { CartRows, MissingRows, PantryRows } from './IngredientRows';

type Props = {
  ingredients: RecipeIngredients;
  loading: boolean;
  /** The row with which the user changes the servings. */
  servings: ReactNode;
  onViewDirections: () => void;
  addToShoppingList: () => void;
};

/** Lists the ingredients that the household has, and those that are missing. */
export function RecipeIngredientsContainer({
  ingredients,
  loading,
  servings,
  onViewDirections,
  addToShoppingList,
}: Props) {
  const { groups, defaultCart } = ingredients;
  if (loading) return <Placeholders ratio={groups.ingredientRatio} />;
  const { missingIngredients, cartIngredients } = groups;
  const { substitutedIngredients, availableIngredients } = groups;
  return (
    <>
      {servings}
      <MissingIngredientsNote recipe={ingredients.recipe} />
      {missingIngredients.length > 0 && (
        <ListHeading text={pluralize(missingIngredients.length, 'MISSING INGREDIENT', true)} />
      )}
      <MissingRows ingredients={ingredients} lines={missingIngredients} />
      {cartIngredients.length > 0 && (
        <ListHeading text={`${cartIngredients.length} IN YOUR SHOPPING CART`}>
          <CartStoreLogo uri={defaultCart?.node.store.imageLink} />
        </ListHeading>
      )}
      <CartRows ingredients={ingredients} lines={cartIngredients} />
      {substitutedIngredients.length > 0 && (
        <ListHeading
          text={`${pluralize(substitutedIngredients.length, 'SUBSTITUTION', true)} IN YOUR PANTRY`}
        />
      )}
      <PantryRows ingredients={ingredients} isSubstitute lines={substitutedIngredients} />
      {availableIngredients.length > 0 && (
        <ListHeading text={`${availableIngredients.length} IN YOUR PANTRY`} />
      )}
      <PantryRows ingredients={ingredients} lines={availableIngredients} />
      {canCookNow(groups.ingredientRatio) && (
        <View style={styles.complete}>
          <FontAwesome color={THEME_GREEN} name="check-circle" size={22} />
          <Text style={styles.completeText}>All ingredients are in your pantry</Text>
        </View>
      )}
      <NextStep
        addToShoppingList={addToShoppingList}
        ingredients={ingredients}
        onViewDirections={onViewDirections}
      />
    </>
  );
}

const partsOf = (ratio: string) => ratio.split('/').map(part => part.trim());

function canCookNow(ratio: string) {
  const [atHand, all] = partsOf(ratio);
  return !!atHand && atHand === all;
}

/** The store's logo. A press lets the user choose another store and stay on the recipe. */
function CartStoreLogo({ uri }: { uri?: string | null }) {
  const chooseStore = () => openSheet(<SetDefaultStoreModal customNav={() => {}} noAutoSelect />);
  return (
    <TouchableOpacity
      accessibilityLabel="Change the store"
      accessibilityRole="button"
      hitSlop={10}
      onPress={chooseStore}
    >
      <CustomImage resizeMode="contain" source={{ uri }} style={styles.logo} />
    </TouchableOpacity>
  );
}

type NextStepProps = Pick<Props, 'ingredients' | 'onViewDirections' | 'addToShoppingList'>;

function NextStep({ ingredients, onViewDirections, addToShoppingList }: NextStepProps) {
  const dispatch = useDispatch();
  const { recipe, groups } = ingredients;
  if (recipe.isOnShoppingList) {
    const removeFromShoppingList = () => {
      dispatch(selectRecipe({}));
      dispatch(removeRecipeFromShoppingList({ recipeId: recipe.id }));
    };
    return (
      <ThemeButtonOutline
        icon={<FontAwesome color={THEME_GREEN} name="check-circle" size={20} />}
        iconStyle={styles.buttonIcon}
        onPress={removeFromShoppingList}
        style={styles.button}
        text="In Your Shopping Cart"
      />
    );
  }
  const isMissingSome = groups.missingIngredients.length > 0;
  return (
    <ThemeButtonOutline
      onPress={isMissingSome ? addToShoppingList : onViewDirections}
      style={styles.button}
      text={isMissingSome ? 'Add Missing Items to List' : 'View Recipe Directions'}
    />
  );
}

/** More rows would be out of sight, and each of them slows the opening of the screen. */
const MOST_PLACEHOLDERS = 3;

/**
 * Shows as many rows as the ingredients will have, if the opening screen has passed their number.
 */
function Placeholders({ ratio }: { ratio: string }) {
  // A recipe that has been read before takes their place at once, before they are rendered.
  const [isNeeded, setNeeded] = useState(false);
  useEffect(() => setNeeded(true), []);
  if (!isNeeded) return null;

  const [atHand, all] = partsOf(ratio).map(Number);
  const missing = all - atHand;
  if (!ratio || !(missing >= 0)) return null;
  const renderRows = (count: number, hasPicture: boolean) => {
    const drawn = Math.min(count, MOST_PLACEHOLDERS);
    return (
      <View style={{ height: count * styles.placeholder.height }}>
        {Array.from({ length: drawn }, (_, row) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the rows are alike
          <View key={row} style={styles.placeholder}>
            {hasPicture && <FadingPlaceholder style={styles.placeholderPicture} />}
            <FadingPlaceholder
              style={[styles.placeholderName, { width: 100 + ((row * 37) % 60) }]}
            />
            <View style={styles.space} />
            <FadingPlaceholder style={styles.placeholderQuantity} />
          </View>
        ))}
      </View>
    );
  };
  return (
    <>
      {atHand > 0 && <ListHeading text={`${atHand} IN YOUR PANTRY`} />}
      {renderRows(atHand, true)}
      {missing > 0 && <ListHeading text={pluralize(missing, 'MISSING INGREDIENT', true)} />}
      {renderRows(missing, false)}
    </>
  );
}

const styles = StyleSheet.create({
  logo: { height: 28, width: 70 },
  complete: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 8,
    justifyContent: 'center',
    paddingTop: 20,
  },
  completeText: TEXTS.name,
  button: { flexGrow: 0, marginBottom: 20, marginTop: 20 },
  buttonIcon: { marginRight: 8 },
  placeholder: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 12,
    height: 70,
    paddingHorizontal: 20,
  },
  placeholderPicture: { borderRadius: 10, height: 50, width: 50 },
  placeholderName: { borderRadius: 4, height: 16 },
  placeholderQuantity: { borderRadius: 4, height: 16, width: 50 },
  space: { flex: 1 },
});
