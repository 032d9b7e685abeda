import FontAwesome from '@expo/vector-icons/FontAwesome';
import { ANSWERS } from 'backend/schema/answers';
import { useEffect } from 'react';
import {
  FlatList,
  StyleSheet,
  Text,
  TouchableOpacity,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { ScannerButton, SearchHeaderButtons } from '../../components/buttons/HeaderButtons';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { useKeyboardHeight } from '../../components/hooks/useKeyboardHeight';
import { useWhen } from '../../components/hooks/useWhen';
import { IngredientItem } from '../../components/lists/IngredientItem';
import { ROOM_ABOVE_KEYBOARD } from '../../components/sheets/Toast';
import { LINE_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { COLUMN } from '../../core/theme/rows';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { showFailure } from '../../core/toast/failures';
import { useToastOnScreen } from '../../core/toast/toastOnScreen';
import { ToastService } from '../../core/toast/toastService';
import { hasSeveralLines } from '../../platform/keysAndFocus/joinLines';
import { LINES_FIELD } from '../../platform/keysAndFocus/keepPastedLines';
import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { AD_ZONES } from '../../platform/services/productAds';
import { useAllIngredients } from '../../products/catalog/useIngredients';
import { useShoppingList } from '../../shoppingList/catalog/useShoppingList';
import { learnFoodAndUnits } from '../../shoppingList/foodOnList';
import type { Ingredient } from '../../shoppingList/ingredientSuggestions';
import { addToListUnlessUndone } from '../../shoppingList/listActions';
import { isToBuy } from '../../shoppingList/listItems';
import { useIngredientSearch } from '../../shoppingList/useIngredientSearch';
import { RecommendedIngredientsContainer } from '../components/RecommendedIngredientsContainer';
import { scanToList } from '../components/ShopHeader';
import { ShoppingListAdContainer } from '../components/ShoppingListAdContainer';

const LONGEST_ITEM = 200;
/** A household's list of everything that it ever buys, pasted from notes. */
const LONGEST_LIST = 3000;

function withinLimit(text: string) {
  if (!hasSeveralLines(text) && !text.includes(',')) return text.slice(0, LONGEST_ITEM);
  if (text.length < LONGEST_LIST) return text;
  ToastService.showToast('Only the beginning of the list fits. Add it, then paste the rest.');
  // The field has cut the text, so the last item isn't whole.
  return text.slice(0, LONGEST_LIST).replace(/[^\n•,]*$/, '');
}

type AddBarProps = {
  text: string;
  style: Pick<ViewStyle, 'bottom' | 'paddingBottom'>;
  onAdd: () => void;
};

/** Adds the typed text as it is. */
const AddBar = ({ text, style, onAdd }: AddBarProps) => (
  <View style={[styles.addBar, style]}>
    <TouchableOpacity
      accessibilityLabel={`Add ${text}`}
      accessibilityRole="button"
      onPress={onAdd}
      style={styles.addRow}
    >
      <Text numberOfLines={2} style={styles.addText}>
        {`Add '${text}' to Shopping List`}
      </Text>
      <FontAwesome color={THEME_GREEN} name="plus-circle" size={32} />
    </TouchableOpacity>
  </View>
);

/** Lets the user type what to buy: a known ingredient, or any text. */
export default function SearchNewItemsContainer() {
  const { height } = useWindowDimensions();
  const keyboardHeight = useKeyboardHeight();
  const coveredHeight = keyboard.coversWindow ? keyboardHeight : 0;
  const isToastBelow = useToastOnScreen() && keyboardHeight > 0;
  const { allIngredients, error } = useAllIngredients();
  const { data } = useShoppingList();
  useEffect(() => {
    learnFoodAndUnits();
  }, []);
  const { text, amount, suggestions, isCompleted, field, reset } = useIngredientSearch<Ingredient>(
    allIngredients?.edges ?? [],
  );

  useWhen(!allIngredients && !!error, () => showFailure(error));

  // Items that are ticked can still be added, and so can those of recipes: what a dish needs leaves
  // the list with it. Plain words such as "pizza" are listed under the food that they mean, so only
  // their title tells that they are there.
  const listed = new Set(
    data?.shoppingList?.shoppinglistitemSet.edges
      .filter(item => isToBuy(item) && item.node.itemType !== 'RECIPE')
      .flatMap(({ node }) => [node.coreIngredient?.id, node.title.toLowerCase()]),
  );
  const isListed = ({ node }: Ingredient) =>
    listed.has(node.id) || listed.has(node.name.toLowerCase());

  const add = (ingredient: Ingredient) => {
    const { node } = ingredient;
    if (amount) addToListUnlessUndone(amount + node.name);
    else if (isListed(ingredient)) ToastService.showToast(ANSWERS.ingredientListed);
    else addToListUnlessUndone(node.name, node.id);
    reset();
  };
  const addTyped = () => {
    if (text) addToListUnlessUndone(text.trim());
    reset();
  };
  const submit = () => (isCompleted ? add(suggestions[0]) : addTyped());

  return (
    <View style={styles.screen}>
      <SearchHeader
        {...field}
        {...LINES_FIELD}
        maxLength={LONGEST_LIST}
        onChangeText={typed => field.onChangeText(withinLimit(typed))}
        onSubmit={submit}
        placeholder="What would you like to add?"
        rightButtons={
          <SearchHeaderButtons>
            <ScannerButton onPress={scanToList} />
          </SearchHeaderButtons>
        }
        suggestion={isCompleted ? amount + suggestions[0].node.name : undefined}
      />
      {text ? (
        <FlatList
          contentContainerStyle={styles.suggestions}
          data={suggestions}
          keyboardShouldPersistTaps="always"
          keyExtractor={({ node }) => node.id}
          ListFooterComponent={<View style={{ height: height / 2 }} />}
          renderItem={({ item }) => (
            <IngredientItem available={!amount && isListed(item)} item={item} onAdd={add} />
          )}
        />
      ) : (
        <RecommendedIngredientsContainer />
      )}
      {text ? (
        <AddBar
          onAdd={addTyped}
          style={{
            bottom: coveredHeight,
            // Otherwise, a press on the button could undo the item before.
            paddingBottom: isToastBelow ? ROOM_ABOVE_KEYBOARD : 0,
          }}
          text={text}
        />
      ) : (
        <View style={[styles.ad, { bottom: coveredHeight }]}>
          <ShoppingListAdContainer displayZoneId={AD_ZONES.newItems} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  ad: { left: 0, position: 'absolute', right: 0 },
  suggestions: { ...COLUMN, paddingHorizontal: 5 },
  addBar: {
    backgroundColor: '#F5F6F8',
    borderTopColor: LINE_GRAY,
    borderTopWidth: 1,
    left: 0,
    position: 'absolute',
    right: 0,
  },
  addRow: {
    ...COLUMN,
    alignItems: 'center',
    flexDirection: 'row',
    gap: 15,
    minHeight: 60,
    paddingHorizontal: 20,
    paddingVertical: 10,
  },
  addText: { ...TEXTS.name, ...FILLS_ROW, lineHeight: 21 },
});
