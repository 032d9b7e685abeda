import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { ThemeButtonText } from '../../components/buttons/ThemeButton';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { getIngredientUnitQuantityString } from '../../core/amounts/ingredientAmounts';
import { useChosenUnits } from '../../core/amounts/unitsOnScreen';
import { FAINT_GRAY, WARNING_RED } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { capitalize } from '../../core/utils/text';
import { pluralize } from '../../core/utils/units';
import { MatchingPurchaseContainer } from '../../ingredients/components/MatchingPurchaseContainer';
import type { ShoppingListRecipeNode } from '../../shoppingList/catalog/shoppingListCatalog';
import {
  type RecipeItemEdge,
  useShoppingListRecipeItems,
} from '../../shoppingList/catalog/useShoppingList';
import { RoundAddButton } from '../../shoppingList/components/RoundAddButton';
import { putOnList } from '../../shoppingList/listActions';
import { toScalableLine } from '../scalableLine';

const isOnTheList = ({ node }: RecipeItemEdge) => node.onTheList && !node.deleted;

type Recipe = ShoppingListRecipeNode['recipe'];

type ItemProps = { item: RecipeItemEdge; recipe: Recipe; scaleFactor: number };

function RecipeItem({ item, recipe, scaleFactor }: ItemProps) {
  useChosenUnits();
  const { id } = item.node;
  const title = capitalize(item.node.title);
  const line = toScalableLine(item.node);
  const quantity = line ? getIngredientUnitQuantityString(line, scaleFactor) : '';
  const toggle = () => putOnList([id], !isOnTheList(item));

  if (!isOnTheList(item) && line) {
    return (
      <View style={styles.row}>
        <View style={styles.match}>
          <MatchingPurchaseContainer
            coreIngredientId={line.coreIngredient?.id}
            hideSubstituteActions
            ingredientQuantityString={quantity}
            openDetailsModal
            recipe={recipe}
            recipeIngredient={line}
            scaleFactor={scaleFactor}
            showNotInPantryLabel
            title={title}
          />
        </View>
        <RoundAddButton label={`Add ${title}`} onPress={toggle} />
      </View>
    );
  }
  return (
    <View style={styles.row}>
      <Text style={styles.name}>{title}</Text>
      <Text style={styles.quantity}>{quantity}</Text>
      <TouchableOpacity
        accessibilityLabel={`Leave out ${title}`}
        accessibilityRole="button"
        onPress={toggle}
        style={styles.leaveOut}
      >
        <Image source={require('../../../assets/icons/x-circle.png')} style={styles.cross} />
      </TouchableOpacity>
    </View>
  );
}

const inOrder = (one: RecipeItemEdge, other: RecipeItemEdge) =>
  one.node.id < other.node.id ? -1 : 1;

type Props = {
  recipe: Recipe;
  scaleFactor: number;
  onOpenRecipe: (recipe: Recipe, scaleFactor: number) => void;
  onRemoveFromShoppingList: (recipe: Recipe) => void;
};

/** Shows a recipe on the list: the ingredients to buy, and those that were left out. */
export function ShoppingListRecipeContainer({
  recipe,
  scaleFactor,
  onOpenRecipe,
  onRemoveFromShoppingList,
}: Props) {
  const { data, error, refetch } = useShoppingListRecipeItems(recipe.id);
  const items = data?.toSorted(inOrder);
  const onTheList = items?.filter(isOnTheList) ?? [];
  const notOnTheList = items?.filter(item => !isOnTheList(item)) ?? [];

  const renderItems = (section: RecipeItemEdge[]) =>
    section.map(item => (
      <RecipeItem item={item} key={item.node.id} recipe={recipe} scaleFactor={scaleFactor} />
    ));

  return (
    <View style={styles.recipe}>
      <View style={styles.header}>
        <Text accessibilityRole="header" numberOfLines={2} style={styles.title}>
          {recipe.title}
        </Text>
        <ThemeButtonText onPress={() => onOpenRecipe(recipe, scaleFactor)} text="VIEW RECIPE" />
      </View>
      <WhenKnown query={{ data: items, error, refetch }}>{() => null}</WhenKnown>
      {onTheList.length > 0 && (
        <>
          <View style={styles.heading}>
            <Text style={styles.headingText}>
              {`${pluralize(onTheList.length, 'INGREDIENT', true)} ON YOUR LIST`}
            </Text>
            {scaleFactor !== 1 && (
              <Text style={styles.headingText}>{`SCALED ${scaleFactor}X`}</Text>
            )}
          </View>
          {renderItems(onTheList)}
        </>
      )}
      {notOnTheList.length > 0 && (
        <>
          <View style={styles.heading}>
            <Text style={styles.headingText}>{`${notOnTheList.length} NOT ON YOUR LIST`}</Text>
          </View>
          {renderItems(notOnTheList)}
        </>
      )}
      <ThemeButtonText
        onPress={() => onRemoveFromShoppingList(recipe)}
        style={styles.remove}
        text="Remove Recipe From Shopping List"
        textStyle={styles.removeText}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  recipe: { paddingTop: 10 },
  header: { alignItems: 'center', flexDirection: 'row', gap: 15, paddingHorizontal: 20 },
  title: { ...TEXTS.section, ...FILLS_ROW, lineHeight: 24 },
  heading: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingBottom: 6,
    paddingHorizontal: 20,
    paddingTop: 22,
  },
  headingText: { ...TEXTS.group, letterSpacing: 0.4 },
  row: { ...LINED_ROW, gap: 10, minHeight: 55, paddingRight: 10 },
  // Both the match and its row have a line at the bottom. The margin makes them overlap.
  match: { flex: 1, marginBottom: -1 },
  name: { ...TEXTS.name, ...FILLS_ROW, marginLeft: 20, lineHeight: 21 },
  quantity: TEXTS.note,
  leaveOut: { alignItems: 'center', height: 45, justifyContent: 'center', width: 42 },
  cross: { height: 24, tintColor: FAINT_GRAY, width: 24 },
  remove: { marginBottom: 24, marginTop: 24 },
  removeText: { color: WARNING_RED },
});
