import { useState } from 'react';
import { Pressable, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useSelector } from 'react-redux';
import { CloseButton } from '../../components/buttons/CloseButton';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { useSheet } from '../../core/sheets';
import { TEXT_DARK, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getHeldIngredients } from '../../pantry/heldIngredients';
import { screen } from '../../platform/screen/screen';
import { type MatchedPurchase, nameOfFood } from '../recipeLine';
import { RecipeCartIngredientModal } from './RecipeCartIngredientModal';
import { type IngredientProps, RecipeIngredientModal } from './RecipeIngredientModal';
import type { StoreProduct } from './StoreCandidates';

/** The tabs of the sheets about one ingredient of a recipe. */
const RECIPE_SHOPPING_CART_MODAL_TABS = {
  SHOPPING_CART: 'SHOPPING_CART',
  PANTRY: 'PANTRY',
} as const;

type IngredientSheetTab = keyof typeof RECIPE_SHOPPING_CART_MODAL_TABS;
const { SHOPPING_CART, PANTRY } = RECIPE_SHOPPING_CART_MODAL_TABS;

export type IngredientSheetProps = IngredientProps & { shouldRenderTabs?: boolean };

type TabsProps = {
  currentTab: IngredientSheetTab;
  disabled: boolean;
  onChange: (tab: IngredientSheetTab) => void;
};

const Tabs = ({ currentTab, disabled, onChange }: TabsProps) => (
  <View accessibilityRole="tablist" style={styles.tabs}>
    {[
      { tab: SHOPPING_CART, label: 'Shopping Cart' },
      { tab: PANTRY, label: 'Pantry' },
    ].map(({ tab, label }) => {
      const isCurrent = tab === currentTab;
      return (
        <TouchableOpacity
          accessibilityRole="tab"
          aria-selected={isCurrent}
          disabled={disabled}
          key={tab}
          onPress={() => onChange(tab)}
          style={[styles.tab, isCurrent && styles.currentTab]}
        >
          <Text style={[styles.tabText, isCurrent && styles.currentTabText]}>{label}</Text>
        </TouchableOpacity>
      );
    })}
  </View>
);

/**
 * Returns what the pantry has for the ingredient since the sheet was opened for a missing one: a
 * housemate has bought it, or the user has chosen something else in its place.
 */
function useArrival({ recipeIngredient, purchase }: IngredientProps) {
  const { coreIngredient } = recipeIngredient.node;
  const held = useSelector(getHeldIngredients)?.[coreIngredient?.id ?? ''];
  const [heldAtFirst] = useState(held);
  if (purchase || heldAtFirst || !held) return undefined;
  return { householdIngredient: held, purchase: held.node.purchase };
}

/** The sheet with all actions for one ingredient of a recipe. */
export function RecipeIngredientModalContainer({
  shouldRenderTabs,
  cartItem,
  ...line
}: IngredientSheetProps) {
  const arrival = useArrival(line);
  const { closeSheet } = useSheet();
  const [currentTab, setCurrentTab] = useState<IngredientSheetTab>(SHOPPING_CART);
  const [swapPurchase, selectSwapPurchase] = useState<MatchedPurchase>();
  const [swapStoreItem, selectSwapStoreItem] = useState<StoreProduct>();
  const isChoosing = !!(swapPurchase || swapStoreItem);
  const clearChoice = () => {
    selectSwapPurchase(undefined);
    selectSwapStoreItem(undefined);
  };
  // It never changes back, because it would otherwise switch to and fro at a certain window height.
  const [isCompact, setCompact] = useState(false);

  return (
    <BottomPanel onPressOutside={closeSheet} scrolls>
      <Pressable
        accessible={false}
        onLayout={({ nativeEvent }) =>
          setCompact(known => known || nativeEvent.layout.height > screen.measureLayout().height)
        }
        onPress={clearChoice}
        style={styles.sheet}
        tabIndex={-1}
      >
        <View style={styles.header}>
          <Text accessibilityRole="header" numberOfLines={2} style={styles.title}>
            {nameOfFood(line.recipeIngredient.node)}
          </Text>
          <CloseButton onPress={closeSheet} style={styles.close} />
        </View>
        {shouldRenderTabs && (
          <Tabs currentTab={currentTab} disabled={isChoosing} onChange={setCurrentTab} />
        )}
        {cartItem && currentTab === SHOPPING_CART ? (
          <RecipeCartIngredientModal
            {...line}
            cartItem={cartItem}
            isCompact={isCompact}
            onSelectSwapStoreItem={selectSwapStoreItem}
            selectedSwapStoreItem={swapStoreItem}
          />
        ) : (
          <RecipeIngredientModal
            {...line}
            {...arrival}
            isCompact={isCompact}
            key={arrival ? 'held' : 'opened'}
            onSelectSwapPurchase={selectSwapPurchase}
            selectedSwapPurchase={swapPurchase}
          />
        )}
      </Pressable>
    </BottomPanel>
  );
}

const styles = StyleSheet.create({
  sheet: { cursor: 'auto', paddingBottom: 10 },
  header: { alignItems: 'center', justifyContent: 'center', minHeight: 60, paddingHorizontal: 56 },
  title: { ...TEXTS.section, textAlign: 'center' },
  close: { position: 'absolute', right: 20, top: 18 },
  tabs: { flexDirection: 'row' },
  tab: {
    alignItems: 'center',
    borderBottomColor: 'transparent',
    borderBottomWidth: 4,
    flex: 1,
    paddingVertical: 10,
  },
  currentTab: { borderBottomColor: THEME_GREEN },
  tabText: { ...TEXTS.label, color: TEXT_SOFT },
  currentTabText: { color: TEXT_DARK },
});
