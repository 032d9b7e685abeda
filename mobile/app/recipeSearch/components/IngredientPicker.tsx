import { useState } from 'react';
import { FlatList, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { IngredientItem } from '../../components/lists/IngredientItem';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { capitalize } from '../../core/utils/text';
import type { Ingredient } from '../../shoppingList/ingredientSuggestions';
import { useIngredientSearch } from '../../shoppingList/useIngredientSearch';

type Edge = Ingredient & {
  node: { isRecipeIngredient?: boolean | null; recipeIngredientCount?: number | null };
};

type Props = {
  placeholder: string;
  /** What `useAllIngredients` returns. Only the ingredients of recipes are offered. */
  catalog: { allIngredients?: { edges: readonly Edge[] }; error?: unknown; refetch: () => unknown };
  /**
   * Sorts the ingredients that start with the typed text. By default, the shortest names come
   * first.
   */
  compare?: (one: Edge, other: Edge) => number;
  /** The names of the ingredients that are shown until the user types something. */
  proposals?: readonly string[];
  /** The ids of ingredients that are left out. */
  chosen?: readonly string[];
  /** Ticks what was added, so that the other rows stay in place until the text changes. */
  ticksAdded?: boolean;
  /** Returns the title above the list. */
  getTitle: (text: string, count: number) => string;
  /** Appended to the ingredient's name in the message after adding it. */
  addedText: string;
  /** Returns false if the ingredient was refused, and the user knows why. */
  onAdd: (ingredient: Edge) => unknown;
  /** Called when the user presses "Undo" in the message, which outlives the screen. */
  onUndo: (ingredient: Edge) => unknown;
};

/** Lets the user search ingredients by typing. A press adds one. */
export function IngredientPicker(props: Props) {
  const { catalog, compare, proposals = [], onAdd, onUndo, addedText } = props;
  const { height } = useWindowDimensions();
  const [added, setAdded] = useState<ReadonlySet<string>>(() => new Set(props.chosen));
  const isOffered = ({ node }: Edge) => !added.has(node.id);
  const ingredients = catalog.allIngredients?.edges.filter(
    edge => edge.node.isRecipeIngredient && isOffered(edge),
  );
  const { text, amount, suggestions, isCompleted, field, reset } = useIngredientSearch(
    ingredients ?? [],
    compare,
  );
  const proposed = proposals.flatMap(
    name => ingredients?.find(({ node }) => node.name === name) ?? [],
  );
  const found = props.ticksAdded ? suggestions : suggestions.filter(isOffered);
  const shown = text ? found : proposed;
  const title = props.getTitle(text, shown.length);
  const completion = isCompleted && isOffered(suggestions[0]) ? suggestions[0] : undefined;

  const add = (ingredient: Edge) => {
    const { id, name } = ingredient.node;
    if (added.has(id) || onAdd(ingredient) === false) return;
    setAdded(known => new Set(known).add(id));
    const undo = () => {
      onUndo(ingredient);
      setAdded(known => new Set([...known].filter(other => other !== id)));
    };
    ToastService.showToastWithAction(`${capitalize(name)} ${addedText}`, 'Undo', undo);
  };

  const submit = () => {
    // Otherwise the typed text stays, so that a misspelt name can be corrected.
    if (!completion) return;
    add(completion);
    reset();
  };

  return (
    <View style={styles.screen}>
      <SearchHeader
        {...field}
        onSubmit={submit}
        placeholder={props.placeholder}
        suggestion={completion && amount + completion.node.name}
      />
      <WhenKnown query={{ ...catalog, data: ingredients }}>
        {() => (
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
            renderItem={({ item }) => (
              <IngredientItem addIcon available={!isOffered(item)} item={item} onAdd={add} />
            )}
          />
        )}
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  rows: { paddingHorizontal: 5 },
  title: { ...TEXTS.label, color: TEXT_SOFT, paddingHorizontal: 15, paddingVertical: 10 },
});
