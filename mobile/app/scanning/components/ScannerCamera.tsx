import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { NoCamera } from '../../components/camera/NoCamera';
import { VisionCamera } from '../../components/camera/VisionCamera';
import { FAINT_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { productCode } from '../barcode';

/** "0 49000 00634 6" */
const PRINTED_GAPS = /[\s-]/g;

type Props = {
  onBarCodeRead: (code: string) => void;
  /** Called instead with codes that were typed, which nobody repeats by accident. */
  onCodeTyped?: (code: string) => void;
  onKey?: () => void;
  /** Flashes after a barcode has been read. */
  isFlashing?: boolean;
};

/** The camera that reads barcodes. Without a camera, the user can type them. */
export function ScannerCamera({
  onBarCodeRead,
  onCodeTyped = onBarCodeRead,
  onKey,
  isFlashing,
}: Props) {
  const [hasCamera, setHasCamera] = useState(true);
  const [typed, setTyped] = useState('');

  if (!hasCamera) {
    const submit = () => {
      const barcode = productCode(typed.replace(PRINTED_GAPS, ''));
      if (!barcode) return ToastService.showToast('Please check the digits.');
      onCodeTyped(barcode);
      setTyped('');
    };
    return (
      <NoCamera instead="Type the barcode:" onAllowed={() => setHasCamera(true)}>
        <TextInput
          accessibilityLabel="Barcode"
          inputMode="numeric"
          maxLength={24}
          onChangeText={text => {
            onKey?.();
            setTyped(text);
          }}
          onSubmitEditing={submit}
          placeholder="012345678905"
          placeholderTextColor={FAINT_GRAY}
          returnKeyType="done"
          style={styles.field}
          submitBehavior="submit"
          value={typed}
        />
      </NoCamera>
    );
  }
  return (
    <VisionCamera onBarCodeRead={onBarCodeRead} onUnavailable={() => setHasCamera(false)}>
      <View pointerEvents="none" style={styles.overlay}>
        <View style={[styles.frame, isFlashing && styles.taken]} />
      </View>
    </VisionCamera>
  );
}

const styles = StyleSheet.create({
  field: {
    ...TEXTS.name,
    backgroundColor: 'white',
    borderRadius: 10,
    minHeight: 48,
    letterSpacing: 2,
    maxWidth: 300,
    paddingHorizontal: 16,
    textAlign: 'center',
    width: '100%',
  },
  overlay: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  frame: { borderColor: '#7A5AF8', borderRadius: 24, borderWidth: 4, height: 182, width: 200 },
  taken: { borderColor: THEME_GREEN },
});
