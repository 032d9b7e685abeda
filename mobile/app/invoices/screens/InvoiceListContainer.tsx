import { FlashList } from '@shopify/flash-list';
import { useCallback, useEffect, useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { Fab } from '../../components/buttons/Fab';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useToday } from '../../components/hooks/useToday';
import { Emoji } from '../../components/pictures/Emoji';
import { AfterFirstFrame } from '../../components/waiting/AfterFirstFrame';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { startOnboardingStep } from '../../core/actions/onboardingActions';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { showFailure } from '../../core/toast/failures';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import type { InvoiceEdge, InvoiceNode } from '../catalog/invoicesCatalog';
import { useInvoiceList } from '../catalog/useInvoices';
import { InvoiceItem } from '../components/InvoiceItem';
import { byMonth } from '../invoiceDates';

type Row = ReturnType<typeof byMonth<InvoiceEdge>>[number];

const getKey = (row: Row) => (row.type === 'month' ? row.key : row.edge.node.id);
const getType = (row: Row) => row.type;
/** A heading and three receipts fill a phone. */
const FIRST_ROWS = { initialDrawBatchSize: 4 };
/**
 * Each receipt asks for its purchases, so the next one is drawn just before it comes into sight.
 */
const DRAW_AHEAD_PX = 30;

type NoInvoicesProps = { onConnectStore: () => void; onScanReceipt: () => void };

const NoInvoices = ({ onConnectStore, onScanReceipt }: NoInvoicesProps) => (
  <View style={styles.empty}>
    <View style={styles.picture}>
      <Emoji character="🧾" size={72} />
    </View>
    <Text style={styles.invitation}>Connect a store to import your purchases into Larderix</Text>
    <ThemeButton onPress={onConnectStore} text="Connect a store" />
    <ThemeButtonOutline onPress={onScanReceipt} text="Scan a Receipt" />
  </View>
);

/** Lists the household's receipts, orders and finished shopping trips by month. */
export default function InvoiceListContainer({
  navigation,
  route,
}: ScreenProps<'InvoiceListContainer'>) {
  const dispatch = useDispatch();
  const invoices = useInvoiceList({ storeId: route.params?.storeId });
  const { data: invoiceList, error } = invoices;
  const rows = useMemo(() => byMonth(invoiceList?.edges ?? []), [invoiceList]);

  const today = useToday();
  const isKnown = !!invoiceList;
  useEffect(() => {
    if (error && isKnown) showFailure(error);
  }, [error, isKnown]);

  const openStores = () => dispatch(startOnboardingStep('STORES_REQUESTED'));
  const scanReceipt = () => navigation.navigate('ScanReceiptContainer', { hideTabNav: true });
  const openInvoice = useCallback(
    (invoice: InvoiceNode) => navigation.navigate('InvoiceDetailsContainer', { invoice }),
    [navigation],
  );

  const renderRow = useCallback(
    ({ item }: { item: Row }) =>
      item.type === 'month' ? (
        <Text accessibilityRole="header" style={styles.month}>
          {item.title.toUpperCase()}
        </Text>
      ) : (
        <InvoiceItem invoice={item.edge.node} onOpen={openInvoice} today={today} />
      ),
    [openInvoice, today],
  );

  const renderInvoices = () => (
    <FlashList
      contentContainerStyle={styles.content}
      data={rows}
      drawDistance={DRAW_AHEAD_PX}
      getItemType={getType}
      keyExtractor={getKey}
      ListEmptyComponent={<NoInvoices onConnectStore={openStores} onScanReceipt={scanReceipt} />}
      ListFooterComponent={
        rows.length === 0 ? null : invoiceList?.pageInfo.hasNextPage ? (
          <View style={styles.loading}>
            <Loading />
          </View>
        ) : (
          <Text style={styles.end}>End of the receipt list</Text>
        )
      }
      // Otherwise a new receipt at the top would be out of sight.
      maintainVisibleContentPosition={{ disabled: true }}
      onEndReached={() => invoices.readMore()}
      onEndReachedThreshold={0.4}
      overrideProps={FIRST_ROWS}
      refreshControl={<RefreshControl onRefresh={invoices.refetch} refreshing={invoices.loading} />}
      renderItem={renderRow}
      showsVerticalScrollIndicator={false}
    />
  );

  return (
    <View style={styles.screen}>
      <SimpleHeader
        onRightPress={isKnown ? openStores : undefined}
        rightButtonText={isKnown ? 'STORES' : undefined}
        title="Receipts"
      />
      <AfterFirstFrame>
        <WhenKnown query={invoices}>{renderInvoices}</WhenKnown>
      </AfterFirstFrame>
      {isKnown && <Fab accessibilityLabel="Scan a receipt" onPress={scanReceipt} />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { paddingBottom: 100 },
  month: {
    ...TEXTS.label,
    color: TEXT_SOFT,
    letterSpacing: 1,
    paddingBottom: 12,
    paddingHorizontal: 20,
    paddingTop: 16,
  },
  empty: { alignItems: 'stretch', gap: 15, paddingHorizontal: 40, paddingTop: 60 },
  picture: { alignItems: 'center' },
  invitation: { ...TEXTS.text, lineHeight: 23, marginBottom: 10, textAlign: 'center' },
  loading: { height: 60 },
  end: { ...TEXTS.detail, padding: 20, textAlign: 'center' },
});
