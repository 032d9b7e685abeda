import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useToday } from '../../components/hooks/useToday';
import { CustomImage } from '../../components/pictures/CustomImage';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { completeOnboardingStep } from '../../core/actions/onboardingActions';
import { request } from '../../core/data/send';
import { logError } from '../../core/logging/log';
import { closeScreen } from '../../core/navigation/closeScreen';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { ToastService } from '../../core/toast/toastService';
import { pluralize } from '../../core/utils/units';
import { UPDATE_INVOICES_MUTATION } from '../../invoices/catalog/invoicesCatalog';
import { alert } from '../../platform/controls/alert';
import { usePurchasesToImport } from '../../products/catalog/usePurchasesOfProducts';
import { promptEnableBackgroundFetchIfDisabled } from '../../stores/promptEnableBackgroundFetch';
import { addedToPantry, ImportSelection } from '../components/ImportSelection';
import { ImportSummary } from '../components/ImportSummary';
import { daysOf, getInvoiceIdsFromPurchases, type ImportedPurchase } from '../importSections';

/**
 * Lists the purchases from a store's orders, and lets the user select which ones to add to the
 * pantry.
 */
export default function ImportPurchasesContainer({
  route,
}: ScreenProps<'ImportPurchasesContainer'>) {
  const { purchaseIds = [], invoiceIds, store, onboarding } = route.params ?? {};
  const dispatch = useDispatch();
  const query = usePurchasesToImport({ purchaseIds, invoiceIds });
  const purchases = query.data?.purchases.edges;
  const today = useToday();
  const days = useMemo(() => daysOf(purchases ?? [], today), [purchases, today]);

  const markReviewed = (reviewed: readonly ImportedPurchase[]) => {
    const ids = getInvoiceIdsFromPurchases(reviewed);
    if (ids.length > 0)
      request(UPDATE_INVOICES_MUTATION, { invoiceIds: ids, reviewed: true }).catch(logError);
  };
  const leave = () => {
    closeScreen(route);
    if (store) promptEnableBackgroundFetchIfDisabled(store);
  };

  const skip = () =>
    alert('', 'Are you sure you want to skip Importing any of these items to your pantry?', [
      {
        text: 'Skip Import',
        onPress: () => {
          markReviewed(purchases ?? []);
          leave();
        },
      },
      { text: 'Cancel', style: 'cancel' },
    ]);

  const finish = (count: number) => {
    if (onboarding) {
      dispatch(
        completeOnboardingStep('SELECT_PRODUCTS', { navToTabs: true, skipIntroModal: true }),
      );
    } else leave();
    ToastService.showToast(addedToPantry(count));
  };

  const invoiceCount = getInvoiceIdsFromPurchases(purchases ?? []).length;
  return (
    <View style={styles.screen}>
      <SimpleHeader
        onRightPress={skip}
        rightButtonText={purchases && 'SKIP'}
        title="Import items to pantry"
      />
      <WhenKnown query={query}>
        {() => (
          <ImportSelection
            header={
              <ImportSummary
                detail={invoiceCount > 0 ? pluralize(invoiceCount, 'RECEIPT', true) : ''}
                itemCount={days.reduce((count, { items }) => count + items.length, 0)}
              >
                {store && (
                  <CustomImage
                    accessibilityLabel={store.name ?? undefined}
                    resizeMode="contain"
                    source={{ uri: store.imageLink }}
                    style={styles.logo}
                  />
                )}
              </ImportSummary>
            }
            onAdded={finish}
            onSaved={markReviewed}
            sections={days}
          />
        )}
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  logo: { height: 44, width: 100 },
});
