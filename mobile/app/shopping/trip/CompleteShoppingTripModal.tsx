/*
 * Asks which items were bought and hands the answer to the sheet that offers the stores.
 * `slItemIds` chooses between two modes: without it the rows are the whole list and a press
 * changes the list's own ticks, while with it the rows are the items of a cart and the ticks live
 * in this sheet. `asked` and `bought` hold the items of the mode in use, and the button and what
 * follows it are based on them. The sheet closes by itself when the list can't be loaded or when
 * the items in question are gone.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { useWhen } from '../../components/hooks/useWhen';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { useCloseWhenGone } from '../../components/sheets/useCloseWhenGone';
import { Loading } from '../../components/waiting/Loading';
import { track } from '../../core/analytics/track';
import { useSavedIds } from '../../core/data/unsent';
import { logError } from '../../core/logging/log';
import { NavigationService } from '../../core/navigation/navigationService';
import { completeOnce } from '../../core/onboarding/onboardingProgress';
import { useSheet } from '../../core/sheets';
import { showFailure } from '../../core/toast/failures';
import { pluralize } from '../../core/utils/units';
import type { ShoppingListItemEdge } from '../../shoppingList/catalog/shoppingListCatalog';
import { useShoppingList } from '../../shoppingList/catalog/useShoppingList';
import { toggleItems } from '../../shoppingList/listActions';
import { countRows } from '../../shoppingList/listItems';
import { setCheckedOutSlItemIds } from '../../shoppingList/shoppingState';
import { declineTrip, getItemsOnList } from '../../shoppingList/trip';
import { ListRows } from '../components/ListRows';
import { toRows, toSection } from '../listSections';
import { markAsBought } from './markAsBought';
import { ShoppingListStoreListModal } from './ShoppingListStoreListModal';

type Items = readonly ShoppingListItemEdge[];

const isTicked = ({ node }: ShoppingListItemEdge) => node.completed;
const idsOf = (items: Items) => items.map(({ node }) => node.id);

/**
 * An empty group gives no rows at all, so no heading stands above nothing.
 */
const titled = (title: string, items: Items) =>
  items.length > 0 ? toRows([toSection(title, items, title)]) : [];

/**
 * Splits the items by whether they were ticked at first. They keep their places after that, so that
 * no row moves under the user's finger. If a housemate moves all ticked ones into the pantry, the
 * question is answered.
 */
function useListRows(items: Items | undefined) {
  const [tickedAtFirst, setTickedAtFirst] = useState<ReadonlySet<string>>();
  // Runs once, in the first render that has items. A list without ticks stores an empty set, which
  // is still truthy, so the state isn't set again and again.
  if (items && !tickedAtFirst) setTickedAtFirst(new Set(idsOf(items.filter(isTicked))));
  // Items that were written without a connection may be saved meanwhile.
  const savedIds = useSavedIds();
  return useMemo(() => {
    // If 'new milk' was ticked at first and has been saved as '9', the set holds '9' from then on,
    // and the row stays in its group.
    const tickedIds = new Set(Array.from(tickedAtFirst ?? [], id => savedIds[id] ?? id));
    // The first pass collects the items that were ticked at first and the second all others. Items
    // that join the list later therefore land among the unticked ones, even if they are ticked.
    const [ticked, unticked] = [true, false].map(wasTicked =>
      (items ?? []).filter(({ node }) => tickedIds.has(node.id) === wasTicked),
    );
    // Three things must hold for an answer: something was ticked at first, none of it is left, and
    // no other item is ticked now. With Milk gone, the question closes if Bread and Eggs are
    // unticked, but stays if somebody has ticked Bread since.
    return {
      listRows: [...titled('CHECKED ITEMS', ticked), ...titled('UNCHECKED ITEMS', unticked)],
      isAnswered: tickedIds.size > 0 && ticked.length === 0 && !unticked.some(isTicked),
    };
  }, [items, tickedAtFirst, savedIds]);
}

/**
 * Returns the items that were transferred to a retailer. They are ticked at first, and the ticks
 * only apply to this sheet.
 */
function useItemsOfCart(items: Items | undefined, slItemIds: readonly string[] = []) {
  // Holds the ids that the user has unticked, so the empty set at the start means that all are
  // ticked.
  const [left, setLeft] = useState<ReadonlySet<string>>(new Set());
  // The items are copied with a `completed` of this sheet, so the nodes of the shared list keep
  // theirs.
  const sent = useMemo(
    () =>
      (items ?? [])
        .filter(({ node }) => slItemIds.includes(node.id))
        .map(({ node }) => ({ node: { ...node, completed: !left.has(node.id) } })),
    [items, slItemIds, left],
  );
  // A row can hold several items. If all are ticked, all lose the tick; otherwise all get it. With
  // items '3' and '4' and only '3' in `left`, a press empties `left`, and the next one puts both
  // in.
  const toggle = (toggled: Items) => {
    const ids = idsOf(toggled);
    const rest = [...left].filter(id => !ids.includes(id));
    setLeft(new Set(toggled.every(isTicked) ? [...rest, ...ids] : rest));
  };
  return { sent, toggle };
}

type Props = {
  /**
   * The items that were transferred to a retailer with a cart. Without them, the whole list is
   * shown.
   */
  slItemIds?: readonly string[];
  /**
   * With it, the bought items are checked out from this cart.
   */
  cartId?: string;
  storeId?: string;
};

/** Asks which items the household has bought. */
export function CompleteShoppingTripModal({ slItemIds, cartId, storeId }: Props) {
  const dispatch = useDispatch();
  const { closeSheet, openSheet } = useSheet();
  const { data, error } = useShoppingList();
  const list = data?.shoppingList;
  // Keeps the same array until the list changes, because the memos in both hooks below depend on
  // it.
  const items = useMemo(() => list && getItemsOnList(list), [list]);
  // Both hooks run in either mode, since hooks can't be called conditionally, and `asked` then
  // picks the result that counts.
  const { listRows, isAnswered } = useListRows(items ?? undefined);
  const ofCart = useItemsOfCart(items ?? undefined, slItemIds);
  const asked = slItemIds ? ofCart.sent : (items ?? []);
  const bought = asked.filter(isTicked);

  // An error matters only when there is no list to show. With a cached list, the question can be
  // asked without a connection.
  useWhen(!list && !!error, () => {
    closeSheet();
    showFailure(error);
  });

  const isGone = asked.length === 0 || (!slItemIds && isAnswered);
  // While the list is loading, `asked` is empty too. Without the check of `items`, the sheet would
  // close before it had shown anything.
  useCloseWhenGone(!!items && isGone, 'These items are no longer on your list');

  const onDeny = () => {
    closeSheet();
    // "Nope" declines the trip unless both ids are there, because then the question was about one
    // cart and not about the list.
    if (!cartId || !storeId) declineTrip();
  };

  const onContinue = () => {
    track('CONFIRM_ADD_ITEMS_TO_PANTRY_FROM_SL', {
      count: (items ?? []).filter(isTicked).length,
    });
    if (cartId) {
      // Doesn't wait for the answer, because the user may be elsewhere when it arrives.
      NavigationService.navigate('ShoppingListContainer');
      markAsBought(cartId, idsOf(bought)).catch(showFailure);
    }
    // For the whole list the ids stay undefined, and for a cart they are just the bought ones.
    // This is dispatched before the next sheet opens, so that it starts with the right items.
    dispatch(setCheckedOutSlItemIds({ slItemIds: slItemIds && idsOf(bought) }));
    openSheet(<ShoppingListStoreListModal storeId={storeId} />);
    completeOnce('ORDER_YOUR_GROCERIES_CARD').catch(logError);
  };

  // A press outside the panel counts as "Nope". The button counts rows, so two items of the same
  // food in one row are announced as one.
  return (
    <BottomPanel onPressOutside={onDeny} style={styles.panel}>
      <SheetTitle>Did you buy these items?</SheetTitle>
      <View style={styles.items}>
        {items ? (
          <ListRows
            contentContainerStyle={styles.list}
            onToggle={slItemIds ? ofCart.toggle : toggleItems}
            rows={slItemIds ? titled('CHECK ALL THAT APPLY', ofCart.sent) : listRows}
          />
        ) : (
          <Loading />
        )}
        <LinearGradient
          colors={['rgba(255, 255, 255, 0)', 'white']}
          pointerEvents="none"
          style={styles.moreBelow}
        />
      </View>
      <View style={styles.buttons}>
        <ThemeButton
          isReady={bought.length > 0}
          onPress={onContinue}
          text={
            bought.length === 0
              ? 'Please, select items to add'
              : `Add ${pluralize(countRows(bought), 'Item')} to Pantry`
          }
          wide
        />
        <ThemeButtonText onPress={onDeny} style={styles.deny} text="Nope" />
      </View>
    </BottomPanel>
  );
}
CompleteShoppingTripModal.displayName = 'CompleteShoppingTripModal';

/**
 * The fade lies over the lower 70 points of the list and lets touches through to the rows. The
 * padding at the end of the list allows the last row to be scrolled up out of the densest part.
 */
const styles = StyleSheet.create({
  panel: { height: '83%' },
  items: { flex: 1 },
  list: { paddingBottom: 40 },
  moreBelow: { bottom: 0, height: 70, left: 0, position: 'absolute', right: 0 },
  buttons: { paddingBottom: 10, paddingHorizontal: 20, paddingTop: 12 },
  deny: { marginTop: 6, paddingVertical: 10 },
});
