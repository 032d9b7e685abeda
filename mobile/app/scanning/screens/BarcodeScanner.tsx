import { StackActions } from '@react-navigation/native';
import { FlashList } from '@shopify/flash-list';
import { Image, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { OptionsButton } from '../../components/buttons/HeaderButtons';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { ThemeTabs } from '../../components/headers/ThemeTabs';
import { Loading } from '../../components/waiting/Loading';
import { completeOnboardingStep } from '../../core/actions/onboardingActions';
import { useIdsOf } from '../../core/data/unsent';
import { NavigationService } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { openSheet } from '../../core/sheets';
import { TEXTS } from '../../core/theme/texts';
import type { PurchaseEdge } from '../../products/purchaseRecord';
import { SCAN_TYPE, type ScanType } from '../barcode';
import { BarcodeScannerOptionsModal } from '../components/BarcodeScannerOptionsModal';
import { CheckingRow, ScannedItemRow } from '../components/ScannedItemRow';
import { ScannerCamera } from '../components/ScannerCamera';
import { SCAN_MODES } from '../scanModes';
import { keyOf } from '../scannedItems';
import { useBarcodeScans } from '../useBarcodeScans';

const TABS = { 'REMOVE FROM PANTRY': 'REMOVE_FROM_PANTRY', 'ADD TO PANTRY': 'PANTRY' } as const;
const TAB_NAMES = ['REMOVE FROM PANTRY', 'ADD TO PANTRY'] as const;

const isScanType = (text = ''): text is ScanType => text in SCAN_TYPE;

type HeaderProps = {
  scans: ReturnType<typeof useBarcodeScans>;
  scanType: ScanType;
  /** Without it, there are no tabs. */
  changeMode?: (next: ScanType) => void;
  onAddNewProduct: (code: string) => void;
};

/** The camera, the tabs, and the barcodes that are being looked up. */
function ScannerHeader({ scans, scanType, changeMode, onAddNewProduct }: HeaderProps) {
  const { height } = useWindowDimensions();
  const { items, checking, isLoading } = scans;
  const { emptyImage, emptyText } = SCAN_MODES[scanType];
  const describe = (code: string) => {
    scans.stopLookingUp(code);
    onAddNewProduct(code);
  };
  return (
    <>
      <View style={[styles.camera, { height: height * 0.4 }]}>
        <ScannerCamera
          isFlashing={scans.isFlashing}
          onBarCodeRead={scans.read}
          onCodeTyped={scans.readTyped}
          onKey={scans.noteKey}
        />
      </View>
      {changeMode && scanType !== 'SHOPPING_LIST' && (
        <ThemeTabs
          currentTab={scanType === 'PANTRY' ? 'ADD TO PANTRY' : 'REMOVE FROM PANTRY'}
          onChange={tab => changeMode(TABS[tab])}
          tabs={TAB_NAMES}
        />
      )}
      {isLoading && <Loading />}
      {!isLoading && items.length === 0 && checking.length === 0 && (
        <View style={styles.empty}>
          <Image
            accessible={false}
            resizeMode="contain"
            source={emptyImage}
            style={styles.emptyImage}
          />
          <Text style={styles.emptyText}>{emptyText}</Text>
        </View>
      )}
      {checking.map(code => (
        <CheckingRow key={code} onAddNewProduct={() => describe(code)} upc={code} />
      ))}
    </>
  );
}

type NewProduct = { barcodeScanUpc: string; onboarding?: boolean; pantryCategoryId?: string };

/** Opens the screen on which the user creates a product for a barcode that is unknown. */
function createProduct(
  scanType: ScanType,
  { pantryCategoryId, ...product }: NewProduct,
  onCreated: () => void,
) {
  const shared = { ...product, hideTabNav: true };
  if (scanType === 'PANTRY') {
    NavigationService.navigate('ScanProductContainer', {
      ...shared,
      pantryCategoryId,
      createPurchase: true,
      onCreateProductMetaStepFinished: onCreated,
    });
  } else {
    NavigationService.navigate('CreateProductContainer', {
      ...shared,
      createSlItem: scanType === 'SHOPPING_LIST',
      onCreate: onCreated,
    });
  }
}

/** Scans products one after the other: into the pantry, out of it, or onto the shopping list. */
export default function BarcodeScanner({
  navigation,
  route,
}: ScreenProps<'BarcodeScanner' | 'BarcodeScannerOnboarding'>) {
  const params: { scanType?: string; onboarding?: boolean; pantryCategoryId?: string } =
    route.params ?? {};
  const scanType = isScanType(params.scanType) ? params.scanType : SCAN_TYPE.PANTRY;
  const { onboarding } = params;
  // The category may have been opened before it was saved.
  const pantryCategoryId = useIdsOf(params.pantryCategoryId ?? '').findLast(Boolean);
  const dispatch = useDispatch();
  const scans = useBarcodeScans(scanType, pantryCategoryId);
  const { items } = scans;
  // Without a connection, what was scanned waits.
  const isDone = onboarding && items.length + scans.checking.length > 0;

  const changeMode = (next: ScanType) =>
    navigation.dispatch(
      StackActions.replace('BarcodeScanner', {
        scanType: next,
        skipOpenAnimation: true,
        pantryCategoryId,
      }),
    );
  const goBack = () => {
    if (isDone) {
      dispatch(completeOnboardingStep('SELECT_PRODUCTS', { navToTabs: true }));
    } else navigation.goBack();
  };
  const openOptions = () =>
    openSheet(
      <BarcodeScannerOptionsModal current={scanType} onChange={changeMode} onClear={scans.clear} />,
    );
  const openProduct = ({ node }: PurchaseEdge) => {
    const { product } = node;
    if (onboarding || !product) return;
    NavigationService.navigate('ProductContainer', {
      node: { ...node, status: node.status ?? undefined, product },
    });
  };
  const addNewProduct = (barcodeScanUpc: string) =>
    createProduct(scanType, { barcodeScanUpc, onboarding, pantryCategoryId }, scans.refresh);

  return (
    <View style={styles.screen}>
      <SimpleHeader
        goBack={goBack}
        onRightPress={goBack}
        right={!onboarding && <OptionsButton label="Scanner options" onPress={openOptions} />}
        rightButtonText={isDone ? 'DONE' : undefined}
        title={SCAN_MODES[scanType].title}
      />
      <FlashList
        contentContainerStyle={styles.content}
        data={items}
        keyExtractor={keyOf}
        ListHeaderComponent={
          <ScannerHeader
            changeMode={onboarding ? undefined : changeMode}
            onAddNewProduct={addNewProduct}
            scans={scans}
            scanType={scanType}
          />
        }
        // Otherwise each new row would push the camera out of sight.
        maintainVisibleContentPosition={{ disabled: true }}
        onEndReached={scans.readMore}
        onEndReachedThreshold={0.1}
        renderItem={({ item }) => (
          <ScannedItemRow
            isFaded={scanType === 'PANTRY'}
            item={item}
            onAddNewProduct={addNewProduct}
            onOpen={openProduct}
            onUploadImage={scans.refresh}
          />
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { paddingBottom: 50 },
  camera: { backgroundColor: 'black', overflow: 'hidden' },
  empty: { alignItems: 'center', gap: 16, padding: 32 },
  emptyImage: { height: 50, width: 50 },
  emptyText: { ...TEXTS.note, textAlign: 'center' },
});
