/*
 * Leads the user through the lines of a scanned receipt, on which products can be reassigned, and
 * then on to the import. `useReview` holds the state of the review: the query's lines, the choices
 * made on this screen, and which pass is running. Choices are laid over the stored lines while
 * rendering, so a row changes at once, before its save has finished. The header's buttons call
 * `next` and `goBack`, whose effect depends on the pass.
 */
import { FlashList } from '@shopify/flash-list';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useDeviceBack } from '../../components/hooks/useDeviceBack';
import { useWhen } from '../../components/hooks/useWhen';
import { InfoBanner } from '../../components/pictures/InfoBanner';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { send } from '../../core/data/send';
import { closeScreen } from '../../core/navigation/closeScreen';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { COLUMN } from '../../core/theme/rows';
import { ToastService } from '../../core/toast/toastService';
import {
  DELETE_INVOICE_MUTATION,
  type InvoicePurchaseEdge,
} from '../../invoices/catalog/invoicesCatalog';
import { useInvoiceWithPurchases } from '../../invoices/catalog/useInvoices';
import { ReceiptMissingProductItem } from '../../invoices/components/ReceiptMissingProductItem';
import { ReceiptProductItem } from '../../invoices/components/ReceiptProductItem';
import { alert } from '../../platform/controls/alert';
import { RefreshControl } from '../../platform/controls/RefreshControl';

const MAY_LACK_LINES =
  'Some lines may be missing or misread, because they don’t add up to the total. Please compare them with your receipt.';

type Props = ScreenProps<'ReviewReceiptContainer'>;

const getKey = ({ node }: InvoicePurchaseEdge) => node.id;

/** The lines to which the user has assigned another product, by their ids. */
function useChangedLines() {
  const [changed, setChanged] = useState<ReadonlyMap<string, InvoicePurchaseEdge>>(new Map());
  // Shows the new product immediately and takes it back only if saving fails. `saving` must
  // resolve to false on failure, since a rejection isn't caught here.
  const change = async (line: InvoicePurchaseEdge, saving: Promise<boolean>) => {
    // Copies the map, because React ignores a state that is the same object. The updater form
    // keeps the changes of other lines that are being saved at the same time.
    setChanged(known => new Map(known).set(line.node.id, line));
    // After a successful save the entry stays in the map, so the row doesn't fall back to an older
    // line from the query.
    if (await saving) return;
    // The line shows what is stored again, unless the user has chosen another product meanwhile.
    setChanged(known => new Map([...known].filter(([, latest]) => latest !== line)));
  };
  return { changed, change };
}

/** The review goes through all lines, and then once more through those that have no product yet. */
function useReview({ navigation, route }: Props) {
  const { invoiceId, onboarding } = route.params;
  const invoice = useInvoiceWithPurchases(invoiceId);
  const { changed, change } = useChangedLines();
  /** The ids of the lines in the second pass, which had no product at its start. */
  const [unidentified, setUnidentified] = useState<readonly string[]>();
  const all = invoice.data?.invoicePurchases.edges;
  // The second pass filters by the ids noted at its start and not by the current products. A line
  // therefore stays visible after the user has assigned a product to it.
  const lines = unidentified ? all?.filter(({ node }) => unidentified.includes(node.id)) : all;

  const next = () => {
    if (!all) return;
    // A line just assigned counts as identified, although the query may still return it without a
    // product.
    const missing = all.filter(({ node }) => !node.product && !changed.has(node.id));
    if (!unidentified && missing.length > 0) {
      return setUnidentified(missing.map(({ node }) => node.id));
    }
    // The review must stay on the stack below the import, which pops both screens when it
    // finishes.
    navigation.navigate('ImportReceiptItemsContainer', { invoiceId, onboarding, hideTabNav: true });
  };
  // Closes the screen without waiting for the deletion.
  const discard = () => {
    closeScreen(route);
    // Another member may have finished the review meanwhile.
    send(DELETE_INVOICE_MUTATION, { id: invoiceId, unlessUsed: true });
  };
  // In the second pass this returns to all lines, and the next press of the button determines the
  // missing ones anew. In the first pass it would lose the scan, so the user is asked first.
  const goBack = () => {
    if (unidentified) return setUnidentified(undefined);
    alert('', 'Are you sure you want to discard this receipt scan?', [
      { text: 'Discard', onPress: discard },
      { text: 'Cancel', style: 'cancel' },
    ]);
  };
  // In the second pass the device's back button also returns to all lines, like the icon in the
  // header.
  useDeviceBack(goBack, !!unidentified);
  return { invoice, lines, changed, change, isSecondPass: !!unidentified, next, goBack };
}

/** Lets the user check the lines of a receipt before any product is added to the pantry. */
export default function ReviewReceiptContainer(props: Props) {
  const { route } = props;
  const { invoice, lines, changed, change, isSecondPass, next, goBack } = useReview(props);
  useWhen(invoice.data?.invoice === null, () => {
    // The screen may already have been closed, for example by `discard`. Then it must not close
    // again or announce the discarding.
    if (!isScreenOpen(route)) return;
    closeScreen(route);
    ToastService.showToast('This receipt has been discarded.');
  });

  // The kind of row follows from the overlaid line, so an unidentified row turns into a product
  // row as soon as a product is chosen.
  const renderLine = ({ item }: { item: InvoicePurchaseEdge }) => {
    const line = changed.get(item.node.id) ?? item;
    const Line = line.node.product ? ReceiptProductItem : ReceiptMissingProductItem;
    return <Line item={line} onSelectItem={change} />;
  };

  const nextText = isSecondPass && changed.size === 0 ? 'Skip' : 'Next';
  // The advice quotes `nextText`, so that it names the button exactly as the header shows it.
  const advice = isSecondPass
    ? `There’s a few unidentified products that will not be added to your pantry. Tap “Assign” to find the product match or “${nextText}” to continue.`
    : 'Review the product matches and tap to reassign if needed.';
  // `data` stays the same when only a choice changes, so `extraData` is what makes the list render
  // its rows again. The different keys mount a new list for each pass, which then starts at the
  // top and not at the old scroll position.
  return (
    <View style={styles.screen}>
      <SimpleHeader
        goBack={goBack}
        iconName="close"
        onRightPress={next}
        rightButtonText={nextText}
        title="Review Matches"
      />
      <WhenKnown query={invoice}>
        {() => (
          <FlashList
            contentContainerStyle={styles.content}
            data={lines}
            extraData={changed}
            key={isSecondPass ? 'unidentified' : 'all'}
            keyExtractor={getKey}
            ListHeaderComponent={
              <>
                {invoice.data?.invoice?.mayLackLines && !isSecondPass && (
                  <InfoBanner style={[styles.advice, styles.warning]} text={MAY_LACK_LINES} />
                )}
                <InfoBanner style={[styles.advice, isSecondPass && styles.warning]} text={advice} />
              </>
            }
            refreshControl={
              <RefreshControl onRefresh={() => invoice.refetch()} refreshing={false} />
            }
            renderItem={renderLine}
          />
        )}
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { ...COLUMN, paddingBottom: 50 },
  advice: { marginHorizontal: 20, marginVertical: 12 },
  warning: { backgroundColor: '#FEDF89' },
});
