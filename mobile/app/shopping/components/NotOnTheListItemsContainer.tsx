import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CollapsibleContent } from '../../components/lists/CollapsibleContent';
import { getIngredientUnitQuantityString } from '../../core/amounts/ingredientAmounts';
import { useChosenUnits } from '../../core/amounts/unitsOnScreen';
import { LINE_GRAY } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { capitalize } from '../../core/utils/text';
import { pluralize } from '../../core/utils/units';
import { MatchingPurchaseContainer } from '../../ingredients/components/MatchingPurchaseContainer';
import type {
  ShoppingListItemNode,
  ShoppingListRecipeEdge,
} from '../../shoppingList/catalog/shoppingListCatalog';
import { useShoppingList } from '../../shoppingList/catalog/useShoppingList';
import { RoundAddButton } from '../../shoppingList/components/RoundAddButton';
import { putOnList } from '../../shoppingList/listActions';
import { getScaleFactor } from '../../shoppingList/listItems';
import { inEntryOrder } from '../listSections';
import { toScalableLine } from '../scalableLine';

/** Items with the same core ingredient share one row. */
const toGroups = (items: readonly ShoppingListItemNode[]) => [
  ...inEntryOrder(Map.groupBy(items, ({ id, group }) => group?.id ?? `i${id}`)).values(),
];

type Props = { items: ShoppingListItemNode[]; recipes: readonly ShoppingListRecipeEdge[] };

function NeededIngredient({ items, recipes }: Props) {
  useChosenUnits();
  const [{ title, product, coreIngredient, recipeIngredient }] = items;
  const line = toScalableLine(items[0]);
  const scaleFactor = getScaleFactor(items[0], recipes);
  const row = {
    title: capitalize(title),
    badgeCount: items.length > 1 ? items.length : undefined,
    showNotInPantryLabel: true,
    hideSubstituteActions: true,
  };
  return (
    <View style={styles.row}>
      <View style={styles.match}>
        {product && (
          <MatchingPurchaseContainer {...row} purchase={{ product }} recipeIngredient={{}} />
        )}
        {!product && line && (
          <MatchingPurchaseContainer
            {...row}
            coreIngredientId={coreIngredient?.id}
            ingredientQuantityString={getIngredientUnitQuantityString(line, scaleFactor)}
            openDetailsModal
            recipe={recipeIngredient?.recipe}
            recipeIngredient={line}
            scaleFactor={scaleFactor}
          />
        )}
      </View>
      <RoundAddButton
        label={`Add ${row.title}`}
        onPress={() =>
          putOnList(
            items.map(({ id }) => id),
            true,
          )
        }
      />
    </View>
  );
}

/** Lists ingredients that the recipes need, but that the household isn't going to buy. */
export const NotOnTheListItemsContainer = memo(function NotOnTheListItemsContainer() {
  const list = useShoppingList('cache-only').data?.shoppingList;
  if (!list) return null;
  // After an item was added to the list, this field still contains it until the list is read again.
  const items = list.shoppingListItemsNotOnTheList.filter(item => !item.onTheList);
  if (items.length === 0) return null;
  return (
    <CollapsibleContent
      renderContent={() => (
        <>
          <Text style={styles.explanation}>
            These ingredients are needed to make the recipes on your shopping list but they are not
            currently on your list because they are in your pantry or were not added.
          </Text>
          {toGroups(items).map(group => (
            <NeededIngredient
              items={group}
              key={group[0].id}
              recipes={list.shoppinglistrecipeSet.edges}
            />
          ))}
        </>
      )}
      style={styles.section}
      title={`${pluralize(items.length, 'INGREDIENT', true)} NOT ON YOUR LIST`}
      titleStyle={styles.title}
    />
  );
});

const styles = StyleSheet.create({
  section: {
    borderTopColor: LINE_GRAY,
    borderTopWidth: 1,
    paddingHorizontal: 5,
    paddingVertical: 4,
  },
  title: { ...TEXTS.group, letterSpacing: 0.4 },
  explanation: { ...TEXTS.note, lineHeight: 20, paddingBottom: 10, paddingHorizontal: 15 },
  row: { ...LINED_ROW, gap: 10, minHeight: 55 },
  // Both the match and its row have a line at the bottom. The margin makes them overlap.
  match: { flex: 1, marginBottom: -1 },
});
