import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { BottomPanel } from '../../components/common/BottomPanel';
import { Explanation } from '../../components/common/Explanation';
import Loading from '../../components/common/Loading';
import { SheetTitle } from '../../components/common/SheetTitle';
import { ThemeButton, ThemeButtonOutline } from '../../components/common/ThemeButton';
import { closeModal } from '../../core/actions/modalActions';
import { logError } from '../../core/logging/log';
import { isBuilt } from '../../core/navigation/builtScreens';
import { NavigationService } from '../../core/navigation/navigationService';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { useShoppingList } from '../../shopping/catalog/withShoppingList';
import {
  useCompleteShoppingTrip,
  useCreatePurchasesFromShoppingList,
} from '../../shopping/catalog/withShoppingListChanges';
import { getShoppingState } from '../../shopping/shoppingState';

const IN_PANTRY_ALREADY = /already in your pantry/;

type Props = {
  /** The store in which the household has shopped. */
  storeId?: string;
  /** Called when the items are in the pantry. */
  onContinue?: () => void;
};

/** Offers to add what was bought to the pantry, from a receipt or from the shopping list. */
export function ImportPurchasesOptionsModal({ storeId, onContinue }: Props) {
  const dispatch = useDispatch();
  const { checkedOutSlItemIds } = useSelector(getShoppingState);
  const { data } = useShoppingList();
  const createPurchases = useCreatePurchasesFromShoppingList();
  const completeShoppingTrip = useCompleteShoppingTrip();
  const [isImporting, setIsImporting] = useState(false);
  const [importedItemsCount, setImportedItemsCount] = useState<number>();
  const close = () => dispatch(closeModal());

  const onScanReceipt = () => {
    NavigationService.navigate('ScanReceiptContainer', { hideTabNav: true });
    close();
    completeShoppingTrip({ confirmed: true }).catch(logError);
  };

  async function onImportFromSl() {
    const ticked = data?.shoppingList?.shoppinglistitemSet.edges.filter(
      ({ node }) => node.onTheList && node.completed,
    );
    // Without a selection, or with an empty one, the ticked items are imported.
    const chosen = checkedOutSlItemIds?.length ? [...checkedOutSlItemIds] : null;
    setIsImporting(true);
    try {
      const answer = await createPurchases({ slItemIds: chosen, skipTrip: !!chosen, storeId });
      const { success, message } = answer.data?.createPurchasesFromShoppingList ?? {};
      if (success || IN_PANTRY_ALREADY.test(message ?? '')) {
        setImportedItemsCount((chosen ?? ticked)?.length ?? 0);
        onContinue?.();
      } else ToastService.showToast(message ?? 'Could not add the items. Please, try again later.');
    } catch (error) {
      showFailure(error);
    }
    setIsImporting(false);
  }

  const openReceipts = () => {
    NavigationService.navigate('InvoiceListContainer');
    close();
  };

  const isDone = importedItemsCount !== undefined;
  const verb = importedItemsCount === 1 ? 'item was' : 'items were';
  return (
    <BottomPanel onPressOutside={close}>
      <View style={styles.body}>
        <Image
          accessible={false}
          resizeMode="contain"
          source={require('../../../assets/images/apple-to-pantry.png')}
          style={styles.picture}
        />
        <SheetTitle>
          {isDone
            ? `${importedItemsCount} ${verb} added to your Pantry`
            : 'Import items to your Pantry'}
        </SheetTitle>
        <Explanation>
          {isDone
            ? 'Items were added directly from the shopping list to your Pantry '
            : 'Choose one of the options below to import your purchases without connecting a store'}
        </Explanation>
        {isImporting && (
          <View style={styles.loading}>
            <Loading />
          </View>
        )}
        {isDone && <ThemeButton onPress={openReceipts} text="Okay" wide />}
        {!isDone && !isImporting && (
          <>
            {isBuilt('ScanReceiptContainer') && (
              <ThemeButton onPress={onScanReceipt} text="Scan a receipt" wide />
            )}
            <ThemeButtonOutline onPress={onImportFromSl} text="Import from shopping list" />
          </>
        )}
      </View>
    </BottomPanel>
  );
}
ImportPurchasesOptionsModal.displayName = 'ImportPurchasesOptionsModal';

const styles = StyleSheet.create({
  body: { alignItems: 'center', gap: 14, padding: 20 },
  picture: { height: 110, width: 180 },
  loading: { height: 60 },
});
