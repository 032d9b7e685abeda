import { useEffect, useRef, useState } from 'react';
import {
  FlatList,
  StyleSheet,
  Text,
  type TextInputInstance,
  useWindowDimensions,
  View,
} from 'react-native';
import { IngredientItem } from '../../components/common/IngredientItem';
import { SearchHeader } from '../../components/common/SearchHeader';
import { saveUnlessUndone } from '../../core/session/savesInOrder';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { capitalize } from '../../core/utils/text';
import {
  EMPTY_SEARCH,
  type Ingredient,
  type Search,
  withText,
} from '../../shoppingList/ingredientSuggestions';

const SCREEN_OPENS_MS = 250;
const UNDO_WINDOW_MS = 2000;

type Props<Edge extends Ingredient> = {
  placeholder: string;
  ingredients: readonly Edge[];
  /**
   * Sorts the ingredients that start with the typed text. By default, the shortest names come
   * first.
   */
  compare?: (one: Edge, other: Edge) => number;
  /** Shown until the user types something. */
  proposals?: readonly Edge[];
  /** The ids of ingredients that are left out. */
  chosen?: readonly string[];
  /** Returns the title above the list. */
  getTitle: (text: string, count: number) => string;
  /** Appended to the ingredient's name in the message after adding it. */
  addedText: string;
  /** Called when the time for "Undo" is over, even if the screen has closed by then. */
  onAdd: (ingredient: Edge) => unknown;
};

/** Lets the user search ingredients by typing. A press adds one, and can be undone for a moment. */
export function IngredientPicker<Edge extends Ingredient>(props: Props<Edge>) {
  const { ingredients, compare, proposals = [], onAdd, addedText } = props;
  const { height } = useWindowDimensions();
  const [search, setSearch] = useState<Search<Edge>>(EMPTY_SEARCH);
  const [added, setAdded] = useState<ReadonlySet<string>>(() => new Set(props.chosen));
  const field = useRef<TextInputInstance | null>(null);
  const { text, suggestions, isCompleted } = search;

  useEffect(() => {
    const focus = setTimeout(() => field.current?.focus(), SCREEN_OPENS_MS);
    return () => clearTimeout(focus);
  }, []);

  const isOffered = ({ node }: Edge) => !added.has(node.id);
  const shown = (text ? suggestions : proposals).filter(isOffered);
  const title = props.getTitle(text, shown.length);
  const completion = isCompleted && isOffered(suggestions[0]) ? suggestions[0] : undefined;

  const add = (ingredient: Edge) => {
    const { id, name } = ingredient.node;
    if (added.has(id)) return;
    setAdded(known => new Set(known).add(id));
    const cancel = saveUnlessUndone([], async () => onAdd(ingredient), UNDO_WINDOW_MS);
    const undo = () => {
      cancel();
      setAdded(known => new Set([...known].filter(other => other !== id)));
    };
    const message = `${capitalize(name)} ${addedText}`;
    ToastService.showToastWithAction(message, 'Undo', undo, undefined, UNDO_WINDOW_MS);
  };

  const reset = () => setSearch(EMPTY_SEARCH);
  const submit = () => {
    if (completion) add(completion);
    reset();
  };

  return (
    <View style={styles.screen}>
      <SearchHeader
        back
        blurOnSubmit={false}
        getRef={({ _root }) => {
          field.current = _root;
        }}
        keyboardType="default"
        onChangeText={typed =>
          setSearch(known => withText(known, typed, ingredients.filter(isOffered), compare))
        }
        onResetSearch={reset}
        onSubmit={submit}
        placeholder={props.placeholder}
        returnKeyType="done"
        suggestion={completion?.node.name}
        value={text}
      />
      <FlatList
        contentContainerStyle={styles.rows}
        data={shown}
        keyboardShouldPersistTaps="always"
        keyExtractor={({ node }) => node.id}
        ListFooterComponent={<View style={{ height: height / 2 }} />}
        ListHeaderComponent={
          title ? (
            <Text accessibilityRole="header" style={styles.title}>
              {title}
            </Text>
          ) : undefined
        }
        renderItem={({ item }) => <IngredientItem addIcon item={item} onAdd={add} />}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  rows: { paddingHorizontal: 5 },
  title: { ...TEXTS.label, color: TEXT_SOFT, paddingHorizontal: 15, paddingVertical: 10 },
});
