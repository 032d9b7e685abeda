import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { type ReactNode, useMemo, useRef } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { Tick } from '../../components/buttons/Tick';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { CollapsibleContent } from '../../components/lists/CollapsibleContent';
import { CustomImage } from '../../components/pictures/CustomImage';
import { GROUND_GRAY, TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { Maybe } from '../../core/utils/maybe';
import type {
  IngredientSection,
  SelectableLine,
  SelectableProduct,
  SortedIngredients,
} from '../sortIngredients';
import type { useIngredientSelection } from '../useIngredientSelection';
import { CartIngredientRow, Product, RecipeIngredient } from './SelectableRows';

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

type HeadingProps = {
  title: string;
  /** Without it, the heading has no button. */
  onToggleAll?: () => void;
  unchecks?: boolean;
};

const Heading = ({ title, onToggleAll, unchecks }: HeadingProps) => (
  <View style={styles.heading}>
    <Text style={styles.headingText}>{title}</Text>
    {onToggleAll && (
      <TouchableOpacity
        accessibilityLabel={`${unchecks ? 'Uncheck' : 'Check'} all, ${title}`}
        accessibilityRole="button"
        hitSlop={12}
        onPress={onToggleAll}
      >
        <Text style={styles.check}>{unchecks ? 'UNCHECK ALL' : 'CHECK ALL'}</Text>
      </TouchableOpacity>
    )}
  </View>
);

type InCartProps = {
  ingredients: SortedIngredients['cartIngredients'];
  scaleFactor?: number;
  storeLogo?: Maybe<string>;
};

const InCart = ({ ingredients, scaleFactor, storeLogo }: InCartProps) =>
  ingredients.length > 0 && (
    <CollapsibleContent
      AdditionalHeader={
        !!storeLogo && (
          <CustomImage resizeMode="contain" source={{ uri: storeLogo }} style={styles.storeLogo} />
        )
      }
      renderContent={() =>
        ingredients.map(ingredient => (
          <CartIngredientRow
            ingredient={ingredient}
            key={ingredient.node.recipeIngredient.node.id}
            scaleFactor={scaleFactor}
          />
        ))
      }
      // They count among the selected ones.
      TitleIcon={
        <View style={styles.tick}>
          <Tick isSet />
        </View>
      }
      title={`${ingredients.length} IN YOUR SHOPPING CART`}
      titleStyle={[styles.headingText, styles.cartTitle]}
    />
  );

const Hint = () => (
  <View style={styles.end}>
    <Image source={require('../../../assets/icons/tabBar/pantry-green.png')} />
    <Text style={styles.hint}>
      Select the ingredients you need to buy and uncheck the ones you already have
    </Text>
  </View>
);

export type SectionOptions = {
  scaleFactor?: number;
  /**
   * Gives each section its own button that selects everything in it. Otherwise one button does so
   * for all sections.
   */
  segmentedCheckUncheck?: boolean;
  /** Shown above the list, and scrolls with it. */
  HeaderComponent?: ReactNode;
};

type Props = SectionOptions & {
  sorted: SortedIngredients;
  sections: readonly IngredientSection[];
  selection: ReturnType<typeof useIngredientSelection>;
  recipeId?: string;
  storeLogo?: Maybe<string>;
  onClose: () => void;
};

/** Lists ingredients by where the household has them. The user selects some, or whole sections. */
export function IngredientSections({ sorted, sections, selection, scaleFactor, ...props }: Props) {
  const list = useRef<FlashListRef<Row>>(null);
  const rows = useMemo(() => toRows(sections), [sections]);
  const { selectedRecipeIngredientIds, selectedProductIds } = selection;
  const toggleLine = useLatestCallback(({ node }: SelectableLine) => selection.toggleLine(node.id));
  const toggleProduct = useLatestCallback(selection.toggleProduct);

  const toggleSection = (section: IngredientSection, index: number) => {
    if (selection.areAllSelected(section)) return selection.deselect(section);
    selection.select(section);
    const next = rows.findIndex(row => 'section' in row && row.index === index + 1);
    if (next > 0) list.current?.scrollToIndex({ index: next, animated: true });
  };

  const renderHeading = (section: IngredientSection, index: number) => {
    if (props.segmentedCheckUncheck) {
      return (
        <Heading
          onToggleAll={() => toggleSection(section, index)}
          title={section.title}
          unchecks={selection.areAllSelected(section)}
        />
      );
    }
    return (
      <Heading
        onToggleAll={index === 0 ? selection.toggleEverything : undefined}
        title={section.title}
        unchecks={selection.hasOwnChoice}
      />
    );
  };

  const renderRow = ({ item }: { item: Row }) => {
    if ('section' in item) return renderHeading(item.section, item.index);
    if ('line' in item) {
      return (
        <RecipeIngredient
          available={item.available}
          onToggle={toggleLine}
          recipe={props.recipeId ? { id: props.recipeId } : undefined}
          recipeIngredient={item.line}
          scaleFactor={scaleFactor}
          selected={selectedRecipeIngredientIds.has(item.line.node.id)}
        />
      );
    }
    return (
      <Product
        onClose={props.onClose}
        onToggle={toggleProduct}
        product={item.product}
        purchase={sorted.purchaseByProductId.get(item.product.id)}
        selected={selectedProductIds.has(item.product.id)}
      />
    );
  };

  return (
    <View style={styles.list}>
      <FlashList
        data={rows}
        extraData={[selectedRecipeIngredientIds, selectedProductIds, scaleFactor]}
        getItemType={kindOf}
        keyExtractor={keyOf}
        ListFooterComponent={Hint}
        ListHeaderComponent={
          <>
            {props.HeaderComponent}
            <InCart
              ingredients={sorted.cartIngredients}
              scaleFactor={scaleFactor}
              storeLogo={props.storeLogo}
            />
          </>
        }
        ref={list}
        renderItem={renderRow}
        showsVerticalScrollIndicator={false}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  heading: {
    alignItems: 'center',
    backgroundColor: GROUND_GRAY,
    flexDirection: 'row',
    gap: 10,
    justifyContent: 'space-between',
    minHeight: 44,
    paddingHorizontal: 20,
  },
  headingText: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 12, letterSpacing: 0.5 },
  // Aligned with the headings below.
  cartTitle: { marginLeft: 5 },
  tick: { marginLeft: 8 },
  check: TEXTS.action,
  storeLogo: { height: 24, marginRight: 10, width: 60 },
  end: { alignItems: 'center', gap: 10, padding: 30 },
  hint: { ...TEXTS.note, maxWidth: 280, textAlign: 'center' },
});
