import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { useDefaultCart } from '../../carts/defaultCart';
import { BottomPanel } from '../../components/common/BottomPanel';
import { CloseButton } from '../../components/common/CloseButton';
import { CollapsibleContent } from '../../components/common/CollapsibleContent';
import { CustomImage } from '../../components/common/CustomImage';
import Loading from '../../components/common/Loading';
import { useLatestCallback } from '../../components/common/useLatestCallback';
import { useOneAtATime } from '../../components/common/useOneAtATime';
import { type WithScreenWidth, withScreenWidth } from '../../components/common/withScreenWidth';
import { closeModal } from '../../core/actions/modalActions';
import { logError } from '../../core/logging/log';
import { completeOnce } from '../../core/onboarding/onboardingProgress';
import { ONBOARDING_STEPS } from '../../core/onboarding/onboardingSteps';
import { TEXT_DARK, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { showFailure } from '../../core/toast/failures';
import type { Maybe } from '../../core/utils/maybe';
import { useHouseholdCoreIngredients } from '../../pantry/catalog/withIngredients';
import { getHeldIngredients } from '../../pantry/heldIngredients';
import { triggerHapticFeedback } from '../../platform/haptics';
import {
  type IngredientSection,
  type SelectableLine,
  type SelectableProduct,
  type Sorted,
  type SortedIngredients,
  sortIngredients,
  toSections,
} from '../sortIngredients';
import { useIngredientSelection } from '../useIngredientSelection';
import { CartIngredientRow, Product, RecipeIngredient } from './SelectableRows';

/** What the user decided, with the groups that it was decided on. */
export type SelectIngredientsState = SortedIngredients & {
  selectedRecipeIngredientIds: ReadonlySet<string>;
  selectedProductIds: ReadonlySet<string>;
};

type Props = {
  /** The recipe, or whatever else has such lines. */
  recipeQuery: { error?: unknown; recipe?: Maybe<Sorted['recipe'] & { id?: string }> };
  /** Offered besides the recipe's lines. */
  products?: readonly SelectableProduct[];
  /** Where the chosen things go: "Shopping List". */
  type?: string;
  scaleFactor?: number;
  /** Every section can be chosen as a whole, not only all of them together. */
  segmentedCheckUncheck?: boolean;
  selectedRecipeIngredientIds?: readonly string[];
  /** Nothing chosen is no choice. */
  disableOnZero?: boolean;
  /** Scrolls with the list, above it. */
  HeaderComponent?: ReactNode;
  /** Closes the sheet, or puts something else in its place. */
  onAdd?: (state: SelectIngredientsState) => unknown;
  onCancel?: () => void;
};

type Row =
  | { section: IngredientSection; index: number }
  | { line: SelectableLine; available: boolean }
  | { product: SelectableProduct; available: boolean };

const toRows = (sections: readonly IngredientSection[]) =>
  sections.flatMap((section, index): Row[] => {
    const available = section.type !== 'MISSING';
    return [
      { section, index },
      ...section.lines.map(line => ({ line, available })),
      ...section.products.map(product => ({ product, available })),
    ];
  });

const keyOf = (row: Row) => {
  if ('section' in row) return row.section.type;
  return 'line' in row ? `line ${row.line.node.id}` : `product ${row.product.id}`;
};

const kindOf = (row: Row) =>
  'section' in row ? 'heading' : `${'line' in row ? 'line' : 'product'} ${row.available}`;

type FooterProps = {
  type: string;
  count: number;
  cartCount: number;
  isAdding: boolean;
  disabled: boolean;
  onPress: () => void;
};

function Footer({ type, count, cartCount, isAdding, disabled, onPress }: FooterProps) {
  if (isAdding) {
    return (
      <View style={styles.footer}>
        <Loading />
      </View>
    );
  }
  const add = `Add ${count} ingredient${count === 1 ? '' : 's'} to my ${type}`;
  const label = count > 0 ? add : `Continue without adding to ${type}`;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      disabled={disabled}
      onPress={onPress}
      style={[styles.footer, styles.button, disabled && styles.disabled]}
    >
      {!disabled && cartCount > 0 && (
        <Text style={styles.strip}>
          {`${cartCount} INGREDIENT${cartCount === 1 ? '' : 'S'} ALREADY IN YOUR SHOPPING CART`}
        </Text>
      )}
      <View style={styles.action}>
        <Image
          source={require('../../../assets/icons/cart/shop-bold.png')}
          style={[styles.cart, disabled && styles.disabledIcon]}
        />
        <Text style={[styles.actionText, disabled && styles.disabledText]}>
          {disabled ? 'You must select at least one ingredient' : label}
        </Text>
      </View>
    </TouchableOpacity>
  );
}

type ListProps = Omit<Props, 'recipeQuery' | 'products'> & {
  type: string;
  recipe: Props['recipeQuery']['recipe'];
  sorted: SortedIngredients;
  storeLogo?: Maybe<string>;
  onClose: () => void;
};

/** The sections with their circles, and the button that hands on what was chosen. */
function Choice({ sorted, recipe, type, scaleFactor, storeLogo, onClose, ...props }: ListProps) {
  const [isAdding, setAdding] = useState(false);
  const list = useRef<FlashListRef<Row>>(null);
  const sections = useMemo(() => toSections(sorted), [sorted]);
  const rows = useMemo(() => toRows(sections), [sections]);
  const { selectedRecipeIngredientIds, selectedProductIds, ...selection } = useIngredientSelection(
    sections,
    sorted,
    props.selectedRecipeIngredientIds,
  );
  const { cartIngredients } = sorted;

  const add = useOneAtATime(async () => {
    setAdding(true);
    try {
      await props.onAdd?.({ ...sorted, selectedRecipeIngredientIds, selectedProductIds });
      await completeOnce(ONBOARDING_STEPS.ADD_RECIPE_TO_SHOPPING_CART);
    } catch (error) {
      // What was to be added has been reported by then; the step counts the next time.
      logError(error);
    } finally {
      setAdding(false);
    }
  });

  const toggleLine = useLatestCallback(({ node }: SelectableLine) => {
    triggerHapticFeedback();
    selection.toggleLine(node.id);
  });
  const toggleProduct = useLatestCallback((id: string) => {
    triggerHapticFeedback();
    selection.toggleProduct(id);
  });

  const scrollToSection = (index: number) => {
    const row = rows.findIndex(row => 'section' in row && row.index === index);
    if (row > 0) list.current?.scrollToIndex({ index: row, animated: true });
  };

  const toggleSection = (section: IngredientSection, index: number) => {
    triggerHapticFeedback();
    if (selection.areAllSelected(section)) return selection.deselect(section);
    selection.select(section);
    scrollToSection(index + 1);
  };

  const renderButton = (section: IngredientSection, index: number) => {
    const isOwn = props.segmentedCheckUncheck;
    if (!isOwn && index > 0) return null;
    const unchecks = isOwn ? selection.areAllSelected(section) : selection.hasOwnChoice;
    const toggleAll = () => {
      triggerHapticFeedback();
      selection.toggleEverything();
    };
    return (
      <TouchableOpacity
        accessibilityRole="button"
        hitSlop={12}
        onPress={isOwn ? () => toggleSection(section, index) : toggleAll}
      >
        <Text style={styles.check}>{unchecks ? 'UNCHECK ALL' : 'CHECK ALL'}</Text>
      </TouchableOpacity>
    );
  };

  const renderRow = ({ item }: { item: Row }) => {
    if ('section' in item) {
      return (
        <View style={styles.heading}>
          <Text style={styles.headingText}>{item.section.title}</Text>
          {renderButton(item.section, item.index)}
        </View>
      );
    }
    if ('line' in item) {
      return (
        <RecipeIngredient
          available={item.available}
          onToggle={toggleLine}
          recipe={recipe?.id ? { id: recipe.id } : undefined}
          recipeIngredient={item.line}
          scaleFactor={scaleFactor}
          selected={selectedRecipeIngredientIds.has(item.line.node.id)}
        />
      );
    }
    return (
      <Product
        onClose={onClose}
        onToggle={toggleProduct}
        product={item.product}
        purchase={sorted.purchaseByProductId.get(item.product.id)}
        selected={selectedProductIds.has(item.product.id)}
      />
    );
  };

  const renderCart = () =>
    cartIngredients.length > 0 && (
      <CollapsibleContent
        AdditionalHeader={
          !!storeLogo && (
            <CustomImage
              resizeMode="contain"
              source={{ uri: storeLogo }}
              style={styles.storeLogo}
            />
          )
        }
        renderContent={() =>
          cartIngredients.map(ingredient => (
            <CartIngredientRow
              ingredient={ingredient}
              key={ingredient.node.recipeIngredient.node.id}
              scaleFactor={scaleFactor}
            />
          ))
        }
        title={`${cartIngredients.length} IN YOUR SHOPPING CART`}
        titleStyle={[styles.headingText, styles.cartTitle]}
      />
    );

  const count = selectedRecipeIngredientIds.size + selectedProductIds.size;
  return (
    <>
      <View style={styles.list}>
        <FlashList
          data={rows}
          extraData={[selectedRecipeIngredientIds, selectedProductIds, scaleFactor]}
          getItemType={kindOf}
          keyExtractor={keyOf}
          ListFooterComponent={
            <View style={styles.end}>
              <Image source={require('../../../assets/icons/tabBar/pantry-green.png')} />
              <Text style={styles.hint}>
                Select the ingredients you need to buy and uncheck the ones you already have
              </Text>
            </View>
          }
          ListHeaderComponent={
            <>
              {props.HeaderComponent}
              {renderCart()}
            </>
          }
          ref={list}
          renderItem={renderRow}
          showsVerticalScrollIndicator={false}
        />
      </View>
      <Footer
        cartCount={cartIngredients.length}
        count={count}
        disabled={!!props.disableOnZero && count === 0}
        isAdding={isAdding}
        onPress={add}
        type={type}
      />
    </>
  );
}

/**
 * The sheet in which one chooses what of a recipe is to be bought or planned. It sends nothing: the
 * caller's `onAdd` gets the choice.
 */
function SelectIngredients({
  recipeQuery,
  products,
  type = 'Plan',
  onCancel,
  isWideScreen,
  currentScreenHeight = 0,
  ...choice
}: Props & Partial<WithScreenWidth>) {
  const dispatch = useDispatch();
  const { defaultCart } = useDefaultCart();
  const { householdPurchasesForAllCoreIngredientsQuery: household } = useHouseholdCoreIngredients();
  const held = useSelector(getHeldIngredients);
  const { recipe } = recipeQuery;
  const sorted = useMemo(
    () => (recipe && held ? sortIngredients({ recipe, products, held, defaultCart }) : undefined),
    [recipe, products, held, defaultCart],
  );

  const failure = sorted ? undefined : (recipeQuery.error ?? household.error);
  useEffect(() => {
    if (!failure) return;
    showFailure(failure);
    dispatch(closeModal());
  }, [failure, dispatch]);

  const close = () => dispatch(closeModal());
  const cancel = () => {
    onCancel?.();
    close();
  };

  return (
    <BottomPanel
      onPressOutside={cancel}
      style={
        isWideScreen ? [styles.wide, { marginBottom: currentScreenHeight * 0.2 }] : styles.panel
      }
    >
      <View style={styles.top}>
        <Text accessibilityRole="header" style={styles.title}>{`Add to ${type}`}</Text>
        <CloseButton onPress={cancel} style={styles.close} />
      </View>
      {sorted ? (
        <Choice
          {...choice}
          onClose={close}
          recipe={recipe}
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

export const SelectIngredientsModal = withScreenWidth()(SelectIngredients);

const styles = StyleSheet.create({
  panel: { height: '80%' },
  wide: { borderRadius: 16, height: '60%', maxWidth: 'auto', width: '70%' },
  top: { alignItems: 'center', justifyContent: 'center', minHeight: 60, paddingHorizontal: 56 },
  title: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 18 },
  close: { position: 'absolute', right: 20, top: 18 },
  list: { flex: 1 },
  heading: {
    alignItems: 'center',
    backgroundColor: '#F9FAFB',
    flexDirection: 'row',
    gap: 10,
    justifyContent: 'space-between',
    minHeight: 44,
    paddingHorizontal: 20,
  },
  headingText: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 12, letterSpacing: 0.5 },
  // In line with the headings below it.
  cartTitle: { marginLeft: 5 },
  check: { color: THEME_GREEN, fontFamily: 'Lato-Black', fontSize: 12 },
  storeLogo: { height: 24, marginRight: 10, width: 60 },
  end: { alignItems: 'center', gap: 10, padding: 30 },
  hint: {
    color: TEXT_SOFT,
    fontFamily: 'Lato',
    fontSize: 14,
    lineHeight: 20,
    maxWidth: 280,
    textAlign: 'center',
  },
  footer: { justifyContent: 'center', minHeight: 64 },
  button: { backgroundColor: THEME_GREEN },
  disabled: { backgroundColor: '#F2F4F7' },
  strip: {
    backgroundColor: 'rgba(0, 0, 0, 0.12)',
    color: 'white',
    fontFamily: 'Lato-Black',
    fontSize: 11,
    letterSpacing: 0.5,
    paddingVertical: 6,
    textAlign: 'center',
  },
  action: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 10,
    justifyContent: 'center',
    minHeight: 64,
    paddingHorizontal: 20,
  },
  cart: { height: 24, tintColor: 'white', width: 24 },
  disabledIcon: { tintColor: '#98A2B3' },
  actionText: { color: 'white', flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 16 },
  disabledText: { color: TEXT_SOFT, fontSize: 14 },
});
