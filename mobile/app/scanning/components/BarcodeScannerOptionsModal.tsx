import { OptionsModal } from '../../components/sheets/OptionsModal';
import { useSheet } from '../../core/sheets';
import type { ScanType } from '../barcode';

const NAMES: Record<ScanType, string> = {
  PANTRY: 'Add to Pantry Scanner',
  REMOVE_FROM_PANTRY: 'Remove From Pantry Scanner',
  SHOPPING_LIST: 'Add to Shopping List Scanner',
};

type Props = { current: ScanType; onChange: (mode: ScanType) => void; onClear: () => void };

/**
 * Switches between the scanner's modes, and can clear the products that were scanned in the current
 * one.
 */
export function BarcodeScannerOptionsModal({ current, onChange, onClear }: Props) {
  const { closeSheet } = useSheet();
  const others = (Object.keys(NAMES) as ScanType[]).filter(mode => mode !== current);
  return (
    <OptionsModal
      name="BarcodeScannerOptionsModal"
      options={[
        ...others.map(mode => ({
          title: NAMES[mode],
          func: () => {
            onChange(mode);
            closeSheet();
          },
        })),
        {
          title: 'Clear History of Scanned Products',
          warn: true,
          func: () => {
            closeSheet();
            onClear();
          },
        },
      ]}
    />
  );
}
BarcodeScannerOptionsModal.displayName = 'BarcodeScannerOptionsModal';
