import { FlashList } from '@shopify/flash-list';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { useSheet } from '../../core/sheets';
import { TEXTS } from '../../core/theme/texts';
import { capitalize } from '../../core/utils/text';
import { toggled } from '../../core/utils/toggled';
import { RecipeIngredient } from '../../ingredients/components/SelectableRows';
import type { SelectableLine } from '../../ingredients/sortIngredients';
import { addToPantry } from '../../pantry/addToPantry';
import { triggerHapticFeedback } from '../../platform/screen/haptics';

type Props = { ingredients: readonly SelectableLine[]; scaleFactor?: number };

const keyOf = ({ node }: SelectableLine) => node.id;

/**
 * Asks about missing ingredients that the user isn't going to buy. They probably have them, and can
 * add them to the pantry here.
 */
export function AddIngredientsToPantryModal({ ingredients, scaleFactor }: Props) {
  const { closeSheet } = useSheet();
  const [leftOut, setLeftOut] = useState<ReadonlySet<string>>(new Set());
  const chosen = ingredients.filter(({ node }) => !leftOut.has(node.id));

  const toggle = useLatestCallback(({ node }: SelectableLine) => {
    triggerHapticFeedback();
    setLeftOut(toggled(leftOut, node.id));
  });

  const add = () => {
    addToPantry(
      chosen.flatMap(({ node: { coreIngredient } }) => {
        const id = coreIngredient?.defaultProductId;
        return id ? { id, productName: capitalize(coreIngredient.name ?? ''), coreIngredient } : [];
      }),
    );
    closeSheet();
  };

  return (
    <BottomPanel onPressOutside={closeSheet} style={styles.panel}>
      <SheetTitle>Add Ingredients to Pantry</SheetTitle>
      <View style={styles.list}>
        <FlashList
          data={ingredients}
          extraData={leftOut}
          keyExtractor={keyOf}
          ListFooterComponent={
            <Text style={styles.hint}>
              Add these ingredients to your pantry so you don’t have to uncheck them when adding
              more recipes
            </Text>
          }
          renderItem={({ item }) => (
            <RecipeIngredient
              onToggle={toggle}
              recipeIngredient={item}
              scaleFactor={scaleFactor}
              selected={!leftOut.has(item.node.id)}
            />
          )}
        />
      </View>
      <View style={styles.footer}>
        <ThemeButton
          isReady={chosen.length > 0}
          onPress={add}
          text={`Add ${chosen.length} ingredient${chosen.length === 1 ? '' : 's'} to my Pantry`}
          wide
        />
        <ThemeButtonText
          onPress={closeSheet}
          style={styles.goOn}
          text="Continue without adding items"
        />
      </View>
    </BottomPanel>
  );
}
AddIngredientsToPantryModal.displayName = 'AddIngredientsToPantryModal';

const styles = StyleSheet.create({
  panel: { height: '80%' },
  list: { flex: 1 },
  hint: { ...TEXTS.note, padding: 24, textAlign: 'center' },
  footer: { minHeight: 120, justifyContent: 'center', paddingHorizontal: 20 },
  goOn: { paddingVertical: 10 },
});
