import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useFullDefaultCart } from '../../carts/defaultCart';
import { CloseButton } from '../../components/buttons/CloseButton';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { useWhen } from '../../components/hooks/useWhen';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Loading } from '../../components/waiting/Loading';
import { useSheet } from '../../core/sheets';
import { TEXTS } from '../../core/theme/texts';
import { Refusal, showFailure } from '../../core/toast/failures';
import type { Maybe } from '../../core/utils/maybe';
import { getHeldIngredients } from '../../pantry/heldIngredients';
import { LOW_WINDOW_HEIGHT } from '../../platform/screen/screenLimits';
import { useHouseholdCoreIngredients } from '../../products/catalog/useIngredients';
import { type SelectableProduct, type Sorted, sortIngredients } from '../sortIngredients';
import { type ChoiceOptions, IngredientChoice } from './IngredientChoice';

type Props = ChoiceOptions & {
  /** The query for a recipe, or for something else with ingredients. */
  recipeQuery: { error?: unknown; data?: Maybe<Sorted['recipe'] & { id?: string }> };
  /** Products to choose from, in addition to the ingredients. */
  products?: readonly SelectableProduct[];
  /** Where the ingredients are added, such as "Shopping List". */
  type?: string;
};

const GONE = new Refusal('This recipe is no longer there.');

/**
 * The sheet in which the user selects ingredients to buy or plan. It sends nothing: `onAdd`
 * receives the selection.
 */
export function SelectIngredientsModal({
  recipeQuery,
  products,
  type = 'Plan',
  ...options
}: Props) {
  const { isWideScreen, currentScreenHeight } = useScreenWidth();
  const { closeSheet } = useSheet();
  const defaultCart = useFullDefaultCart();
  const household = useHouseholdCoreIngredients();
  const held = useSelector(getHeldIngredients);
  const recipe = recipeQuery.data;
  const sorted = useMemo(
    () => (recipe && held ? sortIngredients({ recipe, products, held, defaultCart }) : undefined),
    [recipe, products, held, defaultCart],
  );

  const failure = recipe === null ? GONE : (recipeQuery.error ?? household.error);
  useWhen(!sorted && !!failure, () => {
    showFailure(failure);
    closeSheet();
  });

  const isFloating = isWideScreen && currentScreenHeight >= LOW_WINDOW_HEIGHT;
  return (
    <BottomPanel
      onPressOutside={closeSheet}
      style={
        isFloating ? [styles.floating, { marginBottom: currentScreenHeight * 0.2 }] : styles.panel
      }
    >
      <View style={styles.top}>
        <Text accessibilityRole="header" style={styles.title}>{`Add to ${type}`}</Text>
        <CloseButton onPress={closeSheet} style={styles.close} />
      </View>
      {sorted ? (
        <IngredientChoice
          {...options}
          onClose={closeSheet}
          recipeId={recipe?.id}
          sorted={sorted}
          storeLogo={defaultCart?.node.store.imageLink}
          type={type}
        />
      ) : (
        <Loading />
      )}
    </BottomPanel>
  );
}

const styles = StyleSheet.create({
  panel: { height: '80%' },
  floating: { borderRadius: 16, height: '60%', maxWidth: 'auto', width: '70%' },
  top: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 60,
    paddingHorizontal: 56,
    paddingVertical: 16,
  },
  title: { ...TEXTS.section, textAlign: 'center' },
  close: { position: 'absolute', right: 20, top: 18 },
});
