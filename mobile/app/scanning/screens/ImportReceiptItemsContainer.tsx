/*
 * Shows the products of one receipt in sections and lets the user pick which go to the pantry. A
 * single query supplies both the lines, from which the sections are built, and the invoice, which
 * fills the summary and decides whether connecting the store is offered at the end.
 * `ImportSelection` drives the rest through two callbacks: `markReviewed` stores that the receipt
 * has been reviewed, and `finish` leaves the screen and tells the user the result.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useWhen } from '../../components/hooks/useWhen';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { completeOnboardingStep } from '../../core/actions/onboardingActions';
import { send } from '../../core/data/send';
import { closeScreen } from '../../core/navigation/closeScreen';
import { NavigationService } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { openSheet } from '../../core/sheets';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { getDollars } from '../../core/utils/numbers';
import { pluralize } from '../../core/utils/units';
import {
  type InvoicePurchaseEdge,
  UPDATE_INVOICE_MUTATION,
} from '../../invoices/catalog/invoicesCatalog';
import { useInvoiceWithPurchases } from '../../invoices/catalog/useInvoices';
import { dateOf } from '../../invoices/invoiceDates';
import { useStoreConnections } from '../../retailers/catalog/useStoreConnections';
import { useAllStores } from '../../stores/catalog/useStores';
import { ConnectYourStoreModal } from '../components/ConnectYourStoreModal';
import { addedToPantry, ImportSelection } from '../components/ImportSelection';
import { ImportSummary } from '../components/ImportSummary';
import { canBeAdded } from '../importSections';

/**
 * A product without a category counts as non-food, just like one whose category can't expire.
 */
const isFood = ({ node }: InvoicePurchaseEdge) => !!node.product?.category?.canExpire;

/** Puts food first. Lines without a product can't be added to the pantry, so they are left out. */
function sectionsOf(lines: readonly InvoicePurchaseEdge[]) {
  // Both groups are filtered from `known` with the same test, so a line lands in exactly one of
  // them and keeps its order there.
  const known = lines.filter(canBeAdded);
  const food = known.filter(isFood);
  const others = known.filter(line => !isFood(line));
  // Empty sections are dropped: three foods and no other product give one section, and no known
  // product at all gives an empty list.
  return [
    { title: pluralize(food.length, 'Food Item'), items: food },
    { title: pluralize(others.length, 'Non-Food Item'), items: others },
  ].filter(({ items }) => items.length > 0);
}

/**
 * Returns the receipt's store if it could send its orders automatically and isn't connected yet.
 */
function useConnectableStore(storeId?: string) {
  const { usersStoreConnections } = useStoreConnections();
  const { data } = useAllStores({ canScrape: true, canRequest: true });
  // Until the connections are known, no store is returned, because one that is already connected
  // could otherwise be offered.
  if (!usersStoreConnections) return undefined;
  const isConnected = usersStoreConnections.edges.some(({ node }) => node.store?.id === storeId);
  // Only stores from the list requested above can be found, so a receipt without a store, or from
  // a store not in that list, gives undefined.
  const store = data?.allStores.edges.find(({ node }) => node.id === storeId)?.node;
  return isConnected || store?.imapiBroken ? undefined : store;
}

/** The last step for a receipt: lets the user select which products to add to the pantry. */
export default function ImportReceiptItemsContainer({
  navigation,
  route,
}: ScreenProps<'ImportReceiptItemsContainer'>) {
  const { invoiceId = '', onboarding } = route.params ?? {};
  const dispatch = useDispatch();
  const query = useInvoiceWithPurchases(invoiceId);
  // This is undefined while there is no data yet and null if the invoice doesn't exist. Only null
  // may close the screen, or it would close while loading.
  const invoice = query.data?.invoice;
  // The review below this screen tells the user why.
  useWhen(invoice === null, () => closeScreen(route));
  const lines = query.data?.invoicePurchases.edges;
  // The memo depends on `lines` and not on the fallback array, so the sections keep their identity
  // until the query delivers other lines.
  const sections = useMemo(() => sectionsOf(lines ?? []), [lines]);
  const connectableStore = useConnectableStore(invoice?.store?.id);

  const markReviewed = () => send(UPDATE_INVOICE_MUTATION, { invoiceId, reviewed: true });
  // Checks the focus first, because the navigation further down would pull the user away from
  // whatever they have opened meanwhile. In that case only this route is closed, and connecting
  // the store isn't offered.
  const finish = (count: number) => {
    const text = addedToPantry(count);
    // On a slow line, the user may be elsewhere by now.
    if (!navigation.isFocused()) {
      closeScreen(route);
      return ToastService.showToast(text);
    }
    // During onboarding, completing the step takes the user to the tabs. Otherwise two screens are
    // popped: this one and the review below it.
    if (onboarding) {
      dispatch(
        completeOnboardingStep('SELECT_PRODUCTS', { navToTabs: true, skipIntroModal: true }),
      );
    } else navigation.pop(2);
    NavigationService.navigate('InvoiceListContainer');
    // If there is a store to connect, the sheet receives the text instead, so the toast isn't
    // shown here as well.
    if (!connectableStore) return ToastService.showToast(text);
    openSheet(<ConnectYourStoreModal store={connectableStore} toastMessage={text} />);
  };

  // The item count is the sum over the sections, so four foods and two other items show 6, and
  // lines without a product aren't counted. The name of the linked store is preferred to the name
  // stored on the invoice itself.
  return (
    <View style={styles.screen}>
      <SimpleHeader title="Import items to pantry" />
      <WhenKnown query={query}>
        {() => (
          <ImportSelection
            header={
              <ImportSummary
                detail={(invoice?.store?.name ?? invoice?.storeName ?? '').toUpperCase()}
                itemCount={sections.reduce((count, { items }) => count + items.length, 0)}
              >
                <View style={styles.sum}>
                  <Text style={TEXTS.page}>{getDollars(invoice?.total)}</Text>
                  {!!invoice?.purchaseDate && (
                    <Text style={TEXTS.detail}>{dateOf(invoice).format('MMMM DD')}</Text>
                  )}
                </View>
              </ImportSummary>
            }
            onAdded={finish}
            onSaved={markReviewed}
            sections={sections}
          />
        )}
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  sum: { alignItems: 'flex-end', gap: 3 },
});
