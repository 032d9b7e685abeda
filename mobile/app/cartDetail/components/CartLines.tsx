/*
 * Draws a cart as one scrolling list: the store or delivery address on top, then the sections with
 * their rows. `sectionsOf` combines the cart with the shopping list, and `renderRow` picks the
 * component for each row. Taps on rows go to the functions of `useLineActions`, and scrolling is
 * passed on to the round button through `addButton`. The only state kept here is whether "Removed"
 * is open.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { memo, type RefObject, useMemo, useState } from 'react';
import { SectionList, StyleSheet, Text, TouchableOpacity } from 'react-native';
import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import type { FabOverListRef } from '../../components/buttons/FabOverList';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { TEXT_SOFT } from '../../core/theme/colors';
import { COLUMN, LINED_ROW } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { useShoppingList } from '../../shoppingList/catalog/useShoppingList';
import { type CartRow, type CartSection, countInCart, sectionsOf } from '../cartSections';
import { supportsDelivery } from '../useCartDelivery';
import { useLineActions } from '../useLineActions';
import { CartItem } from './CartItem';
import { CartMetaHeader, DeliveredCartHeader } from './CartMetaHeader';
import { MissingCartItem } from './MissingCartItem';

/**
 * Without `onToggle` the heading is plain: it is announced as a header, can't be pressed and has
 * no arrow.
 */
type SectionHeaderProps = { title: string; isExpanded: boolean; onToggle?: () => void };

/** A heading such as "3 Matched". For sections that can be collapsed, it is a button. */
const SectionHeader = memo(function SectionHeader({
  title,
  isExpanded,
  onToggle,
}: SectionHeaderProps) {
  return (
    <TouchableOpacity
      accessibilityRole={onToggle ? 'button' : 'header'}
      activeOpacity={1}
      aria-expanded={onToggle ? isExpanded : undefined}
      disabled={!onToggle}
      onPress={onToggle}
      style={styles.sectionHeader}
    >
      <Text style={styles.sectionTitle}>{title}</Text>
      {!!onToggle && (
        <FontAwesome
          color={TEXT_SOFT}
          name={isExpanded ? 'chevron-up' : 'chevron-down'}
          size={13}
        />
      )}
    </TouchableOpacity>
  );
});

type LinesProps = { cart: ShoppingCartNode; addButton: RefObject<FabOverListRef | null> };

/** Shows the sections that have rows. The rows of "Removed" are hidden until the user opens it. */
export const CartLines = memo(function CartLines({ cart, addButton }: LinesProps) {
  const { data: list } = useShoppingList();
  const { id, store, storeLocation, checkedOut } = cart;
  const slItems = list?.shoppingList?.shoppinglistitemSet.edges;
  // Computed again only for a new cart or list object, not when "Removed" is toggled. Until the
  // list has loaded, `slItems` is undefined.
  const sections = useMemo(() => sectionsOf(cart, slItems), [cart, slItems]);
  // Holds just the fields the rows need. The object stays the same when, say, only the total of
  // the cart changes, so this prop doesn't make the memoized rows draw again.
  const place = useMemo(() => ({ id, store, storeLocation }), [id, store, storeLocation]);
  const [isRemovedOpen, setRemovedOpen] = useState(false);
  const toggleRemoved = useLatestCallback(() => setRemovedOpen(!isRemovedOpen));
  const actions = useLineActions(id);
  // The choice is between two components because `useCartDelivery` is a hook and can't be called
  // conditionally; `DeliveredCartHeader` calls it on each of its renders. If the choice changes,
  // React mounts the header anew.
  const PlaceHeader = supportsDelivery(cart) ? DeliveredCartHeader : CartMetaHeader;

  // Rows with an ingredient have no product. Among them, only those of kind "missing" can be
  // searched for. Of the product rows, only kind "line" can carry a substituted product.
  const renderRow = (row: CartRow) =>
    'ingredient' in row ? (
      <MissingCartItem
        ingredient={row.ingredient}
        onSearch={row.kind === 'missing' ? actions.searchMissing : undefined}
      />
    ) : (
      <CartItem
        cart={place}
        isFixed={checkedOut}
        line={row.line}
        onExplainSubstitution={actions.explainSubstitution}
        onOpenProduct={actions.openProduct}
        onSwapProduct={actions.swapProduct}
        substitutedProduct={row.kind === 'line' ? row.substitutedProduct : undefined}
      />
    );

  // Folding leaves the rows in the section's data and draws them as null, so the heading can still
  // count them: two removed products read "2 Removed" while closed. The comparison relies on the
  // exact title that `sectionsOf` gives.
  const isFolded = ({ title }: CartSection) => title === 'Removed' && !isRemovedOpen;
  // `extraData` tells the list that its rows also depend on the open state, which `sections`
  // doesn't contain. Sections without data are dropped, so no heading starts with 0.
  return (
    <SectionList
      contentContainerStyle={styles.lines}
      extraData={isRemovedOpen}
      initialNumToRender={14}
      keyExtractor={row => row.id}
      ListFooterComponent={
        countInCart(cart) === 0 ? (
          <Text style={styles.empty}>This shopping cart is empty</Text>
        ) : undefined
      }
      ListHeaderComponent={
        <PlaceHeader cartId={id} disabled={checkedOut} storeLocation={storeLocation} />
      }
      onScroll={event => addButton.current?.onScroll(event)}
      renderItem={({ item, section }) => (isFolded(section) ? null : renderRow(item))}
      renderSectionHeader={({ section }) => (
        <SectionHeader
          isExpanded={!isFolded(section)}
          onToggle={section.title === 'Removed' ? toggleRemoved : undefined}
          title={`${section.data.length} ${section.title}`}
        />
      )}
      sections={sections.filter(({ data }) => data.length > 0)}
      stickySectionHeadersEnabled
      windowSize={7}
    />
  );
});

const styles = StyleSheet.create({
  // Leaves room to scroll the last row out from under the round button.
  lines: { ...COLUMN, paddingBottom: 90 },
  sectionHeader: {
    ...LINED_ROW,
    backgroundColor: '#F7F8FA',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
    paddingVertical: 10,
  },
  sectionTitle: TEXTS.label,
  empty: { ...TEXTS.note, padding: 40, textAlign: 'center' },
});
