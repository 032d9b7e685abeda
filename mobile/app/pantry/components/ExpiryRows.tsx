import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { ThemeSwitch } from '../../components/buttons/ThemeSwitch';
import { openDatePicker } from '../../components/pickers/openDatePicker';
import { SheetRow } from '../../components/sheets/SheetRow';
import { ShowcaseElement } from '../../components/tours/ShowcaseElement';
import { TEXTS } from '../../core/theme/texts';
import type { PurchaseRecord } from '../../products/purchaseRecord';
import { formatExpirationDate } from '../expiration';

type Props = {
  purchase: PurchaseRecord;
  /** Receives the date as the date picker formats it. */
  onChangeDate: (dateText: string) => void;
  onToggleFrozen: () => void;
};

/** Shows when a purchase expires. The user can set a date or freeze the purchase. */
export const ExpiryRows = ({ purchase, onChangeDate, onToggleFrozen }: Props) => (
  <>
    <ShowcaseElement
      hOffset={-16}
      id="EDIT_EXP_DATE"
      measureDelay={1000}
      rectangle
      tooltipText="Larderix estimates expiration dates for products or you can set an exact date."
      wOffset={-16}
      xOffset={8}
      yOffset={8}
    >
      <TouchableOpacity
        accessibilityRole="button"
        onPress={() => openDatePicker({ onSelect: onChangeDate })}
      >
        <SheetRow
          label={`Expires on ${formatExpirationDate(purchase.expirationDate, 'MMM. Do, YYYY')}`}
        >
          <Text style={styles.link}>EDIT EXP. DATE</Text>
        </SheetRow>
      </TouchableOpacity>
    </ShowcaseElement>
    <SheetRow label="Frozen">
      <ThemeSwitch name="Frozen" onValueChange={onToggleFrozen} value={!!purchase.frozen} />
    </SheetRow>
  </>
);

const styles = StyleSheet.create({
  link: { ...TEXTS.action, flexShrink: 0, maxWidth: '50%' },
});
