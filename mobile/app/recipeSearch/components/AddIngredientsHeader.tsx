/*
 * Offers missing ingredients as chips and adds the selected ones to the pantry. The chips come
 * from the query minus what was added here, and the selection is checked against them on each
 * render. After a successful addition the products move from the selected set to the added set,
 * and the list scrolls to its top.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FilterButton } from '../../components/buttons/FilterButton';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { scrollRecipesListToTop } from '../../components/lists/ListScrollRegistry';
import { Loading } from '../../components/waiting/Loading';
import {
  ACTIVE_FILTER_BUTTON_STYLE,
  ACTIVE_FILTER_BUTTON_TEXT_STYLE,
  FILTER_BUTTON_STYLE,
  FILTER_BUTTON_TEXT_STYLE,
} from '../../core/filters/filterChips';
import { TEXTS } from '../../core/theme/texts';
import { capitalize } from '../../core/utils/text';
import { toggled } from '../../core/utils/toggled';
import { addToPantryOrWait } from '../../pantry/addToPantry';
import { useMostCommonMissingIngredients } from '../../recipes/catalog/useRecipe';

const SHOWN_AT_FIRST = 8;

/**
 * Suggests ingredients that many recipes need and the pantry doesn't contain, so that the user can
 * add them quickly.
 */
export function AddIngredientsHeader() {
  const mostCommonMissingIngredients = useMostCommonMissingIngredients();
  const [selected, setSelected] = useState<ReadonlySet<string>>(new Set());
  // Products added from here. They are hidden at once, even if the query's result still contains
  // them.
  const [added, setAdded] = useState<ReadonlySet<string>>(new Set());
  const [isExpanded, setExpanded] = useState(false);
  const [isAdding, setAdding] = useState(false);

  // This return has to stay below the hooks, which must run in the same order on each render.
  if (!mostCommonMissingIngredients) return null;
  // An ingredient without a default product is left out, because the pantry entry needs a product
  // id.
  const offered = mostCommonMissingIngredients.edges.flatMap(({ node }) => {
    const productId = node.defaultProduct?.id;
    return productId && !added.has(productId) ? [{ id: node.id, name: node.name, productId }] : [];
  });
  // A housemate can add an ingredient that is selected here.
  const chosen = offered.filter(({ productId }) => selected.has(productId));
  // Negative or 0 when everything fits, which hides the button. With 11 ingredients it is 3, shown
  // as "SEE MORE (3)". Collapsing doesn't clear the selection, so a selected chip beyond the
  // eighth is still added.
  const hiddenCount = offered.length - SHOWN_AT_FIRST;

  const toggle = (productId: string) => setSelected(ids => toggled(ids, productId));

  const toggleExpanded = () => {
    setExpanded(!isExpanded);
    // isExpanded still has its value from before the press, so this scrolls only when the list
    // collapses and becomes shorter.
    if (isExpanded) scrollRecipesListToTop();
  };

  const add = async () => {
    // Fixed before the wait, so that the sets are later updated with exactly what was sent.
    const productIds = chosen.map(({ productId }) => productId);
    const products = chosen.map(({ productId, id, name }) => ({
      id: productId,
      productName: capitalize(name),
      coreIngredient: { id, name },
    }));
    setAdding(true);
    if (await addToPantryOrWait(products)) {
      setAdded(ids => new Set([...ids, ...productIds]));
      // Removes only the products that were sent. A chip selected during the wait stays selected,
      // and after a falsy answer the whole selection remains for another try.
      setSelected(ids => new Set([...ids].filter(id => !productIds.includes(id))));
      scrollRecipesListToTop();
    }
    setAdding(false);
  };

  const renderChip = ({ name, productId }: (typeof offered)[number]) => {
    const isSelected = selected.has(productId);
    return (
      <FilterButton
        item={[name, productId]}
        key={productId}
        selected={isSelected}
        style={isSelected ? ACTIVE_FILTER_BUTTON_STYLE : FILTER_BUTTON_STYLE}
        textStyle={isSelected ? ACTIVE_FILTER_BUTTON_TEXT_STYLE : FILTER_BUTTON_TEXT_STYLE}
        updateFunction={toggle}
      />
    );
  };

  return (
    <View style={styles.prompt}>
      <Text accessibilityRole="header" style={styles.title}>
        Add Ingredients To See More Recipes
      </Text>
      <Text style={styles.text}>
        There’s not many Cook Now recipes because your Pantry is missing common ingredients. Select
        the ingredients you have to add them to your Pantry.
      </Text>
      <Text style={styles.label}>COMMON INGREDIENTS</Text>
      <View style={styles.chips}>
        {(isExpanded ? offered : offered.slice(0, SHOWN_AT_FIRST)).map(renderChip)}
      </View>
      {hiddenCount > 0 && (
        <ThemeButtonText
          onPress={toggleExpanded}
          style={styles.more}
          text={isExpanded ? 'COLLAPSE' : `SEE MORE (${hiddenCount})`}
        />
      )}
      {isAdding ? (
        <Loading />
      ) : (
        chosen.length > 0 && (
          <ThemeButton onPress={add} text="Add Selected Ingredients to Pantry" wide />
        )
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  prompt: { gap: 10, paddingBottom: 20, paddingHorizontal: 10, paddingTop: 10 },
  title: TEXTS.section,
  text: TEXTS.note,
  label: { ...TEXTS.group, marginTop: 5 },
  more: { alignSelf: 'flex-start' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
