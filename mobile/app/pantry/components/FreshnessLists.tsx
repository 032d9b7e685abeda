import { useMemo, useState } from 'react';
import { SectionList, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { track } from '../../core/analytics/track';
import { openSheetAbove } from '../../core/sheets';
import { THEME_GREEN, WARNING_RED } from '../../core/theme/colors';
import { READABLE_ON_LIGHT, TEXTS } from '../../core/theme/texts';
import { getPurchaseExpirationStatusString } from '../../core/utils/freshness';
import { isInStock, type StoredPurchase } from '../../products/purchaseRecord';
import { useFollowedPurchases } from '../catalog/useCurrentPurchase';
import { changePurchases, USE_UP } from '../changePurchases';
import { ConfrimRemoveAllPurchasesModal } from './ConfrimRemoveAllPurchasesModal';
import { EditPurchaseItemModal } from './EditPurchaseItemModal';
import { PurchaseRowWithQuantity } from './PurchaseRowWithQuantity';

const LISTS = [
  { title: 'Expired', color: WARNING_RED, holds: ['expired'] },
  { title: 'Warning', color: '#F6D600', holds: ['warning'] },
  { title: 'Good', color: THEME_GREEN, holds: ['good', 'frozen'] },
];

const NOTHING: readonly StoredPurchase[] = [];

/**
 * Groups the purchases by freshness. They keep their places, even if they change, so that rows
 * don't jump. What arrives later, such as food bought since the device has read them last, follows.
 */
export function useFreshnessLists(purchases: readonly StoredPurchase[] = NOTHING) {
  const [listed, setListed] = useState(NOTHING);
  const listedIds = useMemo(() => new Set(listed.map(({ id }) => id)), [listed]);
  const added = purchases.filter(({ id }) => !listedIds.has(id));
  if (added.length > 0) setListed([...listed, ...added]);
  const current = useFollowedPurchases(listed);
  return useMemo(() => {
    const statuses = listed.map(node => getPurchaseExpirationStatusString({ node }));
    return LISTS.map(list => ({
      ...list,
      data: current.filter((_, index) => list.holds.includes(statuses[index])),
    })).filter(({ data }) => data.length > 0);
  }, [listed, current]);
}

type Lists = ReturnType<typeof useFreshnessLists>;

/**
 * Returns what the list's title still describes: not what has since been used up, frozen
 * or given another date.
 */
export const remainingIn = ({ data, holds }: Pick<Lists[number], 'data' | 'holds'>) =>
  data.filter(
    node => isInStock(node) && holds.includes(getPurchaseExpirationStatusString({ node })),
  );

type Props = { lists: Lists };

/** Lists purchases by freshness. Each list has a button that removes all its purchases. */
export function FreshnessLists({ lists }: Props) {
  const onOpenDetails = (purchase: StoredPurchase) =>
    openSheetAbove(<EditPurchaseItemModal disableCategories disableNav purchase={purchase} />);

  const removePurchases = async (list: readonly StoredPurchase[]) => {
    const purchaseList = list.map(({ id }) => id);
    if (!(await changePurchases(purchaseList, USE_UP))) return;
    for (const { product } of list) {
      track('PURCHASE_REMOVED', {
        product_id: product?.id,
        search_term: 'prompt_update_pantry',
        came_from: 'Prompt update pantry modal',
      });
    }
  };

  const onRemoveAll = (list: readonly StoredPurchase[], title: string) =>
    openSheetAbove(
      <ConfrimRemoveAllPurchasesModal
        category={title.toLowerCase()}
        onContinue={() => removePurchases(list)}
        purchasesCount={list.length}
      />,
    );

  return (
    <SectionList
      contentContainerStyle={styles.lists}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <PurchaseRowWithQuantity
          addToShoppingList
          additionalCircleStyle={styles.circle}
          expirationText
          largeImageFile={item.product?.largeImageFile}
          onOpen={() => onOpenDetails(item)}
          productName={item.product?.productName}
          purchase={{ node: item }}
        />
      )}
      renderSectionHeader={({ section }) => {
        const { title, color, data } = section;
        const remaining = remainingIn(section);
        return (
          <View style={styles.listHeader}>
            <View style={[styles.count, { backgroundColor: color }]}>
              <Text style={styles.countText}>{data.length}</Text>
            </View>
            <Text style={styles.listTitle}>{title}</Text>
            {remaining.length > 0 && (
              <TouchableOpacity
                accessibilityLabel={`Remove all, ${title}`}
                accessibilityRole="button"
                hitSlop={12}
                onPress={() => onRemoveAll(remaining, title)}
              >
                <Text style={styles.removeAll}>REMOVE ALL</Text>
              </TouchableOpacity>
            )}
          </View>
        );
      }}
      sections={lists}
      stickySectionHeadersEnabled={false}
    />
  );
}

const styles = StyleSheet.create({
  lists: { paddingBottom: 120 },
  listHeader: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 10,
    paddingBottom: 5,
    paddingHorizontal: 20,
    paddingTop: 20,
  },
  count: {
    alignItems: 'center',
    borderRadius: 12,
    minHeight: 24,
    justifyContent: 'center',
    minWidth: 24,
  },
  countText: { ...TEXTS.mark, ...READABLE_ON_LIGHT },
  listTitle: { ...TEXTS.section, flex: 1 },
  removeAll: TEXTS.action,
  circle: { left: 60 },
});
