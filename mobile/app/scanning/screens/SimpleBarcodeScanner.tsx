import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { request } from '../../core/data/send';
import { closeScreen } from '../../core/navigation/closeScreen';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { Refusal, showFailure } from '../../core/toast/failures';
import { delay, RETRY_OFFLINE_MS } from '../../core/utils/delay';
import { alert } from '../../platform/controls/alert';
import { productCode } from '../barcode';
import { SCAN_BARCODE_GET_PRODUCT_MUTATION } from '../catalog/barcodesCatalog';
import { ScannerCamera } from '../components/ScannerCamera';
import { LOOK_UP_FAILED } from '../scans';

const wantsToCreate = async () => {
  const question = 'Would you like to create a new product?';
  const buttons = [{ text: 'Create' }, { text: 'Try again', style: 'cancel' as const }];
  return (await alert(LOOK_UP_FAILED, question, buttons)) === 'Create';
};

/** Reads one barcode, closes, and passes the product to the screen that opened this one. */
export default function SimpleBarcodeScanner({ route }: ScreenProps<'SimpleBarcodeScanner'>) {
  const { onProductScanned, onNoProduct, onCreate, skipSaveScan } = route.params;
  const [isTaken, setIsTaken] = useState(false);

  // The camera can report a barcode again before this screen has rendered the first one.
  const read = useOneAtATime(async (text: string) => {
    const code = productCode(text);
    if (!code || isTaken) return;
    setIsTaken(true);
    try {
      const answer = await request(SCAN_BARCODE_GET_PRODUCT_MUTATION, {
        barcodeUpc: code,
        skipSaveScan,
      });
      if (!isScreenOpen(route)) return;
      if (answer?.lookUpFailed) {
        if (!onCreate) throw new Refusal(LOOK_UP_FAILED);
        if (!(await wantsToCreate())) return setIsTaken(false);
        closeScreen(route);
        return onCreate(code);
      }
      closeScreen(route);
      const product = answer?.product;
      if (product) onProductScanned?.(product, code);
      else onNoProduct?.(code);
    } catch (error) {
      showFailure(error);
      setIsTaken(false);
      // The camera still sees the barcode, and would show the same failure again at once.
      await delay(RETRY_OFFLINE_MS);
    }
  });
  return (
    <View style={styles.screen}>
      <SimpleHeader title="Scan Barcode" />
      <View style={styles.camera}>
        <ScannerCamera isFlashing={isTaken} onBarCodeRead={read} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'black', flex: 1 },
  camera: { flex: 1 },
});
