import { useState } from 'react';
import { Image, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { CloseButton } from '../../components/buttons/CloseButton';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { SimpleSearchInput } from '../../components/fields/SimpleSearchInput';
import { useKeyboardHeight } from '../../components/hooks/useKeyboardHeight';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { useSheet } from '../../core/sheets';
import { GROUND_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getDollars } from '../../core/utils/numbers';
import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { ReceiptText } from '../components/ReceiptText';
import type { AssignedProduct, ReceiptLine } from '../receiptLine';
import { assignProduct } from './assignProduct';
import { ProductChoice } from './ProductChoice';
import { ProductSearchList } from './ProductSearchList';
import { scanProduct } from './scanProduct';

type Props = {
  item: ReceiptLine;
  title?: string;
  /** Shown below the field until the user searches. */
  searchSubtitle?: string;
  searchSubtitleResults?: string;
  autoFocus?: boolean;
  swapIcon?: boolean;
  showCurrentSelection?: boolean;
  initialSearchTerm?: string;
  /** Called immediately. `saving` resolves to whether the choice could be saved. */
  onSelect?: (product: AssignedProduct, saving: Promise<boolean>, isScanned: boolean) => void;
  /** Opens this sheet again after the scanner has found no product. */
  reopenModal?: () => void;
};

type HeaderProps = Pick<Props, 'item' | 'title'> & { onClose: () => void };

/** Shows the receipt line that the user assigns. */
function Header({ item, title, onClose }: HeaderProps) {
  const { harvestedName, price } = item.node;
  return (
    <View style={styles.head}>
      <View style={styles.texts}>
        <Text accessibilityRole="header" style={TEXTS.title}>
          {title}
        </Text>
        {!!harvestedName && <ReceiptText numberOfLines={2} text={harvestedName} />}
        {!!price && <Text style={TEXTS.detail}>{getDollars(price)}</Text>}
      </View>
      <CloseButton onPress={onClose} style={styles.close} />
    </View>
  );
}

const ScanButton = ({ onPress }: { onPress: () => void }) => (
  <ThemeButton
    icon={<Image source={require('../../../assets/icons/barcode.png')} style={styles.barcode} />}
    onPress={onPress}
    text="Scan Barcode"
  />
);

/**
 * Lets the user tell which product a receipt line is: by searching, scanning its barcode, or
 * creating it.
 */
export function AssignReceiptItemModal({
  item,
  title,
  searchSubtitle,
  searchSubtitleResults,
  autoFocus,
  swapIcon = false,
  showCurrentSelection = false,
  initialSearchTerm = '',
  onSelect,
  reopenModal,
}: Props) {
  const { closeSheet } = useSheet();
  const { height } = useWindowDimensions();
  const keyboardHeight = useKeyboardHeight(keyboard.coversWindow);
  const [searchTerm, setSearchTerm] = useState(initialSearchTerm);
  const [submitted, setSubmitted] = useState(initialSearchTerm);
  const { product } = item.node;

  const select = (chosen: AssignedProduct, barcode?: string) => {
    const saving = assignProduct(item, chosen.id, barcode);
    onSelect?.(chosen, saving, barcode !== undefined);
    closeSheet();
  };
  const reset = () => {
    setSearchTerm('');
    setSubmitted('');
  };

  const scan = () => {
    scanProduct({ onProduct: select, onNoProduct: reopenModal });
    closeSheet();
  };

  const currentSelection = showCurrentSelection && product && (
    <View>
      <Text style={styles.section}>Current Selection</Text>
      <ProductChoice product={product} />
    </View>
  );
  return (
    <BottomPanel onPressOutside={closeSheet} style={{ height: height * 0.9 }}>
      <Header item={item} onClose={closeSheet} title={title} />
      <View style={styles.search}>
        <SimpleSearchInput
          autoFocus={autoFocus}
          onChangeText={setSearchTerm}
          onResetSearch={reset}
          onSubmit={() => setSubmitted(searchTerm.trim())}
          placeholder=""
          returnKeyType="search"
          value={searchTerm}
        />
      </View>
      {submitted ? (
        <ProductSearchList
          currentId={product?.id}
          header={currentSelection}
          isOwnSearch={submitted !== initialSearchTerm}
          isSwap={swapIcon}
          onReset={reset}
          onSelect={select}
          searchTerm={submitted}
          subtitle={searchSubtitleResults}
        />
      ) : (
        <ScrollView keyboardShouldPersistTaps="handled">
          {currentSelection}
          {!!searchSubtitle && <Text style={styles.hint}>{searchSubtitle}</Text>}
        </ScrollView>
      )}
      <View style={[styles.scan, { bottom: submitted ? 0 : keyboardHeight }]}>
        <ScanButton onPress={scan} />
      </View>
    </BottomPanel>
  );
}
AssignReceiptItemModal.displayName = 'AssignReceiptItemModal';

const styles = StyleSheet.create({
  head: { flexDirection: 'row', justifyContent: 'center', padding: 18 },
  texts: { alignItems: 'center', flex: 1, gap: 4, paddingHorizontal: 30 },
  close: { position: 'absolute', right: 18, top: 18 },
  search: { paddingHorizontal: 20, paddingBottom: 10 },
  section: {
    ...TEXTS.label,
    backgroundColor: GROUND_GRAY,
    paddingHorizontal: 20,
    paddingVertical: 8,
  },
  hint: { ...TEXTS.note, fontStyle: 'italic', padding: 20, textAlign: 'center' },
  barcode: { height: 20, marginRight: 10, tintColor: 'white', width: 20 },
  scan: { backgroundColor: 'white', left: 0, padding: 12, position: 'absolute', right: 0 },
});
