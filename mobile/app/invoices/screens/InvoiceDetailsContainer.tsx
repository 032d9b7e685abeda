import { FlashList } from '@shopify/flash-list';
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { IconButton } from '../../components/common/IconButton';
import Loading from '../../components/common/Loading';
import SimpleHeader from '../../components/common/SimpleHeader';
import { ThemeTabs } from '../../components/common/ThemeTabs';
import { openOptionsModal } from '../../core/actions/modalActions';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXT_SOFT } from '../../core/theme/colors';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { getProductImage } from '../../core/utils/images';
import { SelectableProductItem } from '../../pantry/components/SelectableProductItem';
import { SelectedProductHeader } from '../../pantry/components/SelectedProductHeader';
import { RefreshControl } from '../../platform/RefreshControl';
import { getVisibleOptions } from '../../products/productOptionsCards';
import type { InvoicePurchaseEdge } from '../catalog/invoicesCatalog';
import { useInvoice, useInvoicePurchases } from '../catalog/withInvoices';
import { InvoiceDetails } from '../components/InvoiceDetails';
import { InvoiceOptionsModal } from '../components/InvoiceOptionsModal';
import { InvoicePurchaseInfoModal } from '../components/InvoicePurchaseInfoModal';
import { InvoiceSummary } from '../components/InvoiceSummary';
import { SectionHeader } from '../components/SectionHeader';
import { getItemPrice, type Section, sectionsOf } from '../invoiceSections';
import { useInvoiceSelection } from '../useInvoiceSelection';

const TABS = ['ITEMS', 'DETAILS'] as const;

type Row = { section: Section; item?: InvoicePurchaseEdge };

const getKey = ({ section, item }: Row) => item?.node.id ?? section.kind;
const getType = ({ item }: Row) => (item ? 'purchase' : 'header');

/** One receipt, order or finished shopping trip: what became of each line, and what it cost. */
export default function InvoiceDetailsContainer({
  navigation,
  route,
}: ScreenProps<'InvoiceDetailsContainer'>) {
  const { id } = route.params.invoice;
  const dispatch = useDispatch();
  const visibleOptions = useSelector(getVisibleOptions);
  const invoiceQuery = useInvoice(id);
  const purchaseQuery = useInvoicePurchases(id);
  const selection = useInvoiceSelection();
  const [tab, setTab] = useState<(typeof TABS)[number]>('ITEMS');
  const invoice = invoiceQuery.data?.invoice;
  const purchases = purchaseQuery.data?.invoicePurchases.edges;
  const isGone = invoiceQuery.data?.invoice === null;
  const error = (!invoice && invoiceQuery.error) || (!purchases && purchaseQuery.error);

  useEffect(() => {
    if (!error && !isGone) return;
    navigation.goBack();
    if (error) showFailure(error);
    else {
      ToastService.showToast(
        'The invoice associated with that purchase is no longer available.',
        'error',
      );
    }
  }, [error, isGone, navigation]);

  const rows = useMemo(
    () =>
      sectionsOf(purchases ?? []).flatMap((section): Row[] => [
        { section },
        ...section.items.map(item => ({ section, item })),
      ]),
    [purchases],
  );

  const title = invoice?.storeName ?? 'Invoice details';
  if (!invoice || !purchases) {
    return (
      <View style={styles.screen}>
        <SimpleHeader title={title} />
        <Loading />
      </View>
    );
  }

  const { store, storeConnection } = invoice;
  const onChangeImportSettings = () => {
    if (storeConnection) {
      navigation.navigate('StoreSettingsContainer', { storeConnectionId: storeConnection.id });
    } else if (store) navigation.navigate('ConnectStoreContainer', { store });
    else navigation.navigate('SearchStoreContainer');
  };
  const explain = () =>
    dispatch(
      openOptionsModal({ content: <InvoicePurchaseInfoModal onChange={onChangeImportSettings} /> }),
    );
  const changeTab = (next: (typeof TABS)[number]) => {
    setTab(next);
    selection.cancel();
  };

  const renderRow = ({ item: { section, item } }: { item: Row }) => {
    if (!item) {
      return (
        <SectionHeader
          allSelected={selection.isAllSelected(section)}
          onExplain={explain}
          onToggleAll={() => selection.toggleAll(section)}
          section={section}
        />
      );
    }
    const { node } = item;
    const { product } = node;
    if (!product) return <Text style={styles.unknown}>{node.harvestedName ?? 'No name'}</Text>;
    return (
      <SelectableProductItem
        imageUrl={getProductImage(product)}
        item={item}
        name={product.productName}
        navToProductDetail={() =>
          navigation.navigate('ProductContainer', {
            node: { ...node, status: node.status ?? undefined, product },
          })
        }
        onToggle={(pressed, wasSelected) => selection.toggleItem(section, pressed, wasSelected)}
        quantity={node.availableQuantity}
        quantitySuffix={node.unitType === 'lb' ? 'per pound' : 'each'}
        selected={selection.isSelected(node.id)}
        unitPrice={getItemPrice(item)}
      />
    );
  };

  const isSelecting = 'singleton' in visibleOptions;
  return (
    <View style={styles.screen}>
      {isSelecting ? (
        <SelectedProductHeader isLow onClose={selection.cancel} visibleOptions={visibleOptions} />
      ) : (
        <SimpleHeader
          right={
            <IconButton
              hitSlop={12}
              label="Invoice options"
              name="ellipsis-h"
              onPress={() =>
                dispatch(openOptionsModal({ content: <InvoiceOptionsModal invoice={invoice} /> }))
              }
              size={22}
            />
          }
          title={title}
        />
      )}
      {!isSelecting && <ThemeTabs currentTab={tab} onChange={changeTab} tabs={TABS} />}
      {tab === 'DETAILS' ? (
        <InvoiceDetails invoice={invoice} />
      ) : (
        <FlashList
          contentContainerStyle={styles.content}
          data={rows}
          extraData={selection}
          getItemType={getType}
          keyExtractor={getKey}
          ListHeaderComponent={
            <InvoiceSummary
              invoice={invoice}
              onChangeImportSettings={onChangeImportSettings}
              onPress={() => changeTab('DETAILS')}
            />
          }
          refreshControl={<RefreshControl onRefresh={invoiceQuery.refetch} refreshing={false} />}
          renderItem={renderRow}
          showsVerticalScrollIndicator={false}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  // The last rows can be scrolled out from under the card of actions.
  content: { paddingBottom: 90 },
  unknown: {
    color: TEXT_SOFT,
    fontFamily: 'Lato',
    fontSize: 14,
    paddingHorizontal: 20,
    paddingVertical: 12,
  },
});
