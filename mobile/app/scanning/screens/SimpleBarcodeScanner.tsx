import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import SimpleHeader from '../../components/common/SimpleHeader';
import { client } from '../../core/graphql/client';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { showFailure } from '../../core/toast/failures';
import { productCode } from '../barcode';
import { SCAN_BARCODE_GET_PRODUCT_MUTATION } from '../catalog/barcodesCatalog';
import { ScannerCamera } from '../components/ScannerCamera';

/** Reads one barcode and passes its product to the opening screen, which closes this one. */
export default function SimpleBarcodeScanner({ route }: ScreenProps<'SimpleBarcodeScanner'>) {
  const { onProductScanned, onNoProduct, skipSaveScan } = route.params;
  const [isTaken, setIsTaken] = useState(false);

  const read = async (text: string) => {
    const code = productCode(text);
    if (!code || isTaken) return;
    setIsTaken(true);
    try {
      const { data } = await client.mutate({
        mutation: SCAN_BARCODE_GET_PRODUCT_MUTATION,
        variables: { barcodeUpc: code, skipSaveScan },
      });
      const product = data?.scanBarcodeGetProduct?.product;
      if (product) onProductScanned?.(product, code);
      else onNoProduct?.(code);
    } catch (error) {
      showFailure(error);
      setIsTaken(false);
    }
  };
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
