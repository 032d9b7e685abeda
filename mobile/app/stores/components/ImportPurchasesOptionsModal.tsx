import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { Loading } from '../../components/waiting/Loading';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { THEME_GREEN } from '../../core/theme/colors';
import { importedText, importFromList } from '../../shoppingList/trip';

type Props = {
  /** The store in which the household has shopped. */
  storeId?: string;
};

/** Offers to add what was bought to the pantry, from a receipt or from the shopping list. */
export function ImportPurchasesOptionsModal({ storeId }: Props) {
  const { closeSheet } = useSheet();
  const [isImporting, setIsImporting] = useState(false);
  const [importedItemsCount, setImportedItemsCount] = useState<number>();

  const onScanReceipt = () => {
    NavigationService.navigate('ScanReceiptContainer', { hideTabNav: true, endsTrip: true });
    closeSheet();
  };

  async function onImportFromSl() {
    setIsImporting(true);
    setImportedItemsCount(await importFromList(storeId));
    setIsImporting(false);
  }

  const openReceipts = () => {
    NavigationService.navigate('InvoiceListContainer');
    closeSheet();
  };

  const isDone = importedItemsCount !== undefined;
  return (
    <BottomPanel onPressOutside={closeSheet}>
      <View style={styles.body}>
        <Image
          accessible={false}
          resizeMode="contain"
          source={require('../../../assets/images/apple-to-pantry.png')}
          style={styles.picture}
        />
        <SheetTitle>
          {isDone ? importedText(importedItemsCount) : 'Import items to your Pantry'}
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
            <ThemeButton
              icon={<FontAwesome color="white" name="file-text-o" size={18} />}
              iconStyle={styles.icon}
              onPress={onScanReceipt}
              text="Scan a receipt"
              wide
            />
            <ThemeButtonOutline
              icon={<FontAwesome color={THEME_GREEN} name="plus" size={18} />}
              iconStyle={styles.icon}
              onPress={onImportFromSl}
              text="Import from shopping list"
              wide
            />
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
  icon: { marginRight: 10 },
});
