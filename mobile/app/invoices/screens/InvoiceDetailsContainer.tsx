import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { OptionsButton } from '../../components/buttons/HeaderButtons';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { ThemeTabs } from '../../components/headers/ThemeTabs';
import { useWhen } from '../../components/hooks/useWhen';
import type { KeptPlace } from '../../components/lists/useKeptPlace';
import { Loading } from '../../components/waiting/Loading';
import { closeScreen } from '../../core/navigation/closeScreen';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { openSheet } from '../../core/sheets';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { SelectedProductHeader } from '../../pantry/components/SelectedProductHeader';
import { getVisibleOptions } from '../../pantry/selection/productOptionsCards';
import { connectionTo, knownConnections } from '../../retailers/connectionStatus';
import { useInvoice, useInvoicePurchases } from '../catalog/useInvoices';
import { InvoiceDetails } from '../components/InvoiceDetails';
import { InvoiceItems } from '../components/InvoiceItems';
import { InvoiceOptionsModal } from '../components/InvoiceOptionsModal';
import { useInvoiceSelection } from '../useInvoiceSelection';

const TABS = ['ITEMS', 'DETAILS'] as const;

/** Shows a receipt, an order or a finished shopping trip, with its purchases and prices. */
export default function InvoiceDetailsContainer({
  navigation,
  route,
}: ScreenProps<'InvoiceDetailsContainer'>) {
  const { id } = route.params.invoice;
  const visibleOptions = useSelector(getVisibleOptions);
  const invoiceQuery = useInvoice(id);
  const purchaseQuery = useInvoicePurchases(id);
  const [tab, setTab] = useState<(typeof TABS)[number]>('ITEMS');
  const [place] = useState<KeptPlace>({});
  const invoice = invoiceQuery.data?.invoice;
  const purchases = purchaseQuery.data?.invoicePurchases.edges;
  const selection = useInvoiceSelection(purchases);
  const isGone = invoiceQuery.data?.invoice === null;
  const error = (!invoice && invoiceQuery.error) || (!purchases && purchaseQuery.error);

  useWhen(!!error || isGone, () => {
    closeScreen(route);
    if (error) showFailure(error);
    else {
      ToastService.showToast(
        'The invoice associated with that purchase is no longer available.',
        'error',
      );
    }
  });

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
    // A photographed receipt has no connection, but its store may be connected.
    const connection = storeConnection ?? connectionTo(knownConnections() ?? [], store?.id)?.node;
    if (connection) {
      navigation.navigate('StoreSettingsContainer', { storeConnectionId: connection.id });
    } else if (store) navigation.navigate('ConnectStoreContainer', { store });
    else navigation.navigate('SearchStoreContainer');
  };
  const openOptions = () =>
    openSheet(<InvoiceOptionsModal closeInvoice={() => closeScreen(route)} invoice={invoice} />);
  const changeTab = (next: (typeof TABS)[number]) => {
    setTab(next);
    selection.cancel();
  };

  const isSelecting = 'singleton' in visibleOptions;
  return (
    <View style={styles.screen}>
      {isSelecting ? (
        <SelectedProductHeader isLow onClose={selection.cancel} visibleOptions={visibleOptions} />
      ) : (
        <SimpleHeader
          right={<OptionsButton label="Invoice options" onPress={openOptions} />}
          title={title}
        />
      )}
      {!isSelecting && <ThemeTabs currentTab={tab} onChange={changeTab} tabs={TABS} />}
      {tab === 'DETAILS' ? (
        <InvoiceDetails invoice={invoice} />
      ) : (
        <InvoiceItems
          invoice={invoice}
          onChangeImportSettings={onChangeImportSettings}
          onOpenDetails={() => changeTab('DETAILS')}
          onRefresh={() => Promise.all([invoiceQuery.refetch(), purchaseQuery.refetch()])}
          place={place}
          purchases={purchases}
          selection={selection}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
