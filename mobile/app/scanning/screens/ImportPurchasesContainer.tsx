import { FlashList } from '@shopify/flash-list';
import { useMemo, useState } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { CustomImage } from '../../components/common/CustomImage';
import InfoBanner from '../../components/common/InfoBanner';
import Loading from '../../components/common/Loading';
import SimpleHeader from '../../components/common/SimpleHeader';
import { TryAgain } from '../../components/common/TryAgain';
import { completeOnboardingStep } from '../../core/actions/onboardingActions';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXT_DARK, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { getProductImage } from '../../core/utils/images';
import { pluralize } from '../../core/utils/units';
import { useUpdateInvoices } from '../../invoices/catalog/withInvoices';
import { useUpdatePurchases } from '../../pantry/catalog/withPurchaseChanges';
import { SelectableProductItem } from '../../pantry/components/SelectableProductItem';
import { alert } from '../../platform/alert';
import { usePurchasesToImport } from '../../products/catalog/withProductPurchases';
import { promptEnableBackgroundFetchIfDisabled } from '../../stores/promptEnableBackgroundFetch';
import {
  daysOf,
  getInvoiceIdsFromPurchases,
  type ImportedDay,
  type ImportedPurchase,
} from '../importSections';

type Row = { day: ImportedDay; item?: ImportedPurchase };

const getKey = ({ day, item }: Row) => item?.node.id ?? day.date;
const getType = ({ item }: Row) => (item ? 'purchase' : 'day');

/** Lists the purchases imported from a store's orders; the user chooses which go into the pantry. */
export default function ImportPurchasesContainer({
  navigation,
  route,
}: ScreenProps<'ImportPurchasesContainer'>) {
  const { purchaseIds = [], invoiceIds, store, onboarding } = route.params ?? {};
  const dispatch = useDispatch();
  const { data, error, refetch } = usePurchasesToImport({ purchaseIds, invoiceIds });
  const { updatePurchase } = useUpdatePurchases();
  const updateInvoices = useUpdateInvoices();
  const [selected, setSelected] = useState<ReadonlySet<string>>(new Set());
  const [isAdding, setIsAdding] = useState(false);

  const purchases = data?.purchases.edges;
  const days = useMemo(() => daysOf(purchases ?? []), [purchases]);
  const rows = useMemo(
    () => days.flatMap((day): Row[] => [{ day }, ...day.items.map(item => ({ day, item }))]),
    [days],
  );

  if (!purchases) {
    return (
      <View style={styles.screen}>
        <SimpleHeader title="Import items to pantry" />
        {error ? <TryAgain onPress={refetch} /> : <Loading />}
      </View>
    );
  }

  const idsOf = ({ items }: ImportedDay) => items.map(({ node }) => node.id);
  const isWhole = (day: ImportedDay) => idsOf(day).every(id => selected.has(id));
  const without = (ids: string[]) => [...selected].filter(id => !ids.includes(id));
  const toggleDay = (day: ImportedDay) =>
    setSelected(new Set([...without(idsOf(day)), ...(isWhole(day) ? [] : idsOf(day))]));
  const toggle = (id: string) =>
    setSelected(new Set(selected.has(id) ? without([id]) : [...selected, id]));

  const markReviewed = (reviewed: readonly ImportedPurchase[]) => {
    const ids = getInvoiceIdsFromPurchases(reviewed);
    if (ids.length > 0) updateInvoices({ invoiceIds: ids, reviewed: true }).catch(logError);
  };
  const leave = () => {
    navigation.goBack();
    if (store) promptEnableBackgroundFetchIfDisabled(store);
  };

  const skip = () =>
    alert('', 'Are you sure you want to skip Importing any of these items to your pantry?', [
      {
        text: 'Skip Import',
        onPress: () => {
          markReviewed(purchases);
          leave();
        },
      },
      { text: 'Cancel', style: 'cancel' },
    ]);

  async function add() {
    const picked = purchases?.filter(({ node }) => selected.has(node.id)) ?? [];
    setIsAdding(true);
    try {
      await updatePurchase({
        purchaseList: picked.map(({ node }) => node.id),
        status: 'In Stock',
      });
      markReviewed(picked);
      if (onboarding) {
        dispatch(
          completeOnboardingStep('SELECT_PRODUCTS', { navToTabs: true, skipIntroModal: true }),
        );
      } else leave();
      ToastService.showToast(`🎉    ${pluralize(picked.length, 'product')} added to your Pantry`);
    } catch (failure) {
      showFailure(failure);
      setIsAdding(false);
    }
  }

  const renderRow = ({ item: { day, item } }: { item: Row }) => {
    if (!item) {
      return (
        <TouchableOpacity
          accessibilityRole="button"
          onPress={() => toggleDay(day)}
          style={styles.day}
        >
          <Text style={styles.date}>{day.date}</Text>
          <Text style={styles.all}>{isWhole(day) ? 'UNSELECT ALL' : 'SELECT ALL'}</Text>
        </TouchableOpacity>
      );
    }
    const { id, product, purchasedQuantity, unitPrice, price } = item.node;
    return (
      <SelectableProductItem
        imageUrl={getProductImage(product)}
        item={item}
        name={product?.productName}
        navToProductDetail={() => toggle(id)}
        onToggle={() => toggle(id)}
        quantity={purchasedQuantity}
        selected={selected.has(id)}
        unitPrice={unitPrice ?? price}
      />
    );
  };

  const invoiceCount = getInvoiceIdsFromPurchases(purchases).length;
  const itemCount = rows.length - days.length;
  return (
    <View style={styles.screen}>
      <SimpleHeader onRightPress={skip} rightButtonText="SKIP" title="Import items to pantry" />
      <FlashList
        contentContainerStyle={styles.content}
        data={rows}
        extraData={selected}
        getItemType={getType}
        keyExtractor={getKey}
        ListHeaderComponent={
          <>
            <View style={styles.summary}>
              <View>
                <Text style={styles.count}>{pluralize(itemCount, 'item')}</Text>
                {invoiceCount > 0 && (
                  <Text style={styles.receipts}>{pluralize(invoiceCount, 'RECEIPT', true)}</Text>
                )}
              </View>
              {store && (
                <CustomImage
                  accessibilityLabel={store.name ?? undefined}
                  resizeMode="contain"
                  source={{ uri: store.imageLink }}
                  style={styles.logo}
                />
              )}
            </View>
            <InfoBanner
              style={styles.banner}
              text="Select the items you’d like to add to your pantry."
            />
          </>
        }
        renderItem={renderRow}
        showsVerticalScrollIndicator={false}
      />
      <TouchableOpacity
        accessibilityRole="button"
        disabled={selected.size === 0 || isAdding}
        onPress={add}
        style={[styles.bar, selected.size > 0 && styles.readyBar, isAdding && styles.busyBar]}
      >
        {isAdding ? (
          <Loading />
        ) : (
          <Text style={[styles.barText, selected.size > 0 && styles.readyText]}>
            {selected.size > 0
              ? `Add ${pluralize(selected.size, 'selected item')} to pantry`
              : 'Select the items you want to import'}
          </Text>
        )}
      </TouchableOpacity>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { paddingBottom: 40 },
  summary: {
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
    paddingTop: 8,
  },
  count: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 22 },
  receipts: { color: TEXT_SOFT, fontFamily: 'Lato-Bold', fontSize: 12, marginTop: 3 },
  logo: { height: 44, width: 100 },
  banner: { marginHorizontal: 20, marginVertical: 12 },
  day: {
    alignItems: 'center',
    backgroundColor: '#F7F8FB',
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
    paddingVertical: 12,
  },
  date: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 16 },
  all: { color: '#0B8E5E', fontFamily: 'Lato-Black', fontSize: 12 },
  bar: { alignItems: 'center', backgroundColor: '#EAECF0', height: 64, justifyContent: 'center' },
  readyBar: { backgroundColor: THEME_GREEN },
  busyBar: { backgroundColor: 'white' },
  barText: { color: '#667085', fontFamily: 'Lato-Black', fontSize: 16 },
  readyText: { color: 'white' },
});
