import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CloseButton } from '../../components/buttons/CloseButton';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { ThemeSwitch } from '../../components/buttons/ThemeSwitch';
import { openDatePicker } from '../../components/pickers/openDatePicker';
import { CustomImage } from '../../components/pictures/CustomImage';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { answerOrWait } from '../../core/data/change';
import { readOnce } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import { useSheet } from '../../core/sheets';
import { GROUND_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { capitalize } from '../../core/utils/text';
import { PRODUCT_INGREDIENT_CATEGORY_QUERY } from '../../products/catalog/productsCatalog';
import type { PurchaseEdge } from '../../products/purchaseRecord';
import { useCurrentPurchase } from '../catalog/useCurrentPurchase';
import { changeExpirationDate, toggleFrozen } from '../changePurchases';
import {
  type ExpirationWindow,
  formatExpirationDate,
  getExpirationString,
  getExpirationWindow,
  keepsAsUsual,
} from '../expiration';

type Props = {
  purchase: PurchaseEdge;
  imageUri?: string;
  /** Read from the back end when it isn't given. */
  expirationData?: ExpirationWindow;
  /** Called when a change has been saved. */
  onSaved?: () => void;
};

async function fetchExpirationData(productId?: string) {
  if (!productId) return undefined;
  const { product } = await readOnce(PRODUCT_INGREDIENT_CATEGORY_QUERY, { id: productId });
  return product ? getExpirationWindow(product) : undefined;
}

/** Shows when a purchase expires, and lets the user freeze it or set a date. */
export function MutatePurchaseModal({ purchase, imageUri, expirationData, onSaved }: Props) {
  const node = useCurrentPurchase(purchase.node);
  const { closeSheet, closeWithOpeners } = useSheet();
  const [window, setWindow] = useState(expirationData);
  const { expirationDate, frozen } = node;
  const productId = node.product?.id;

  const isLookedUp = !expirationData;
  useEffect(() => {
    if (isLookedUp) fetchExpirationData(productId).then(setWindow, logError);
  }, [isLookedUp, productId]);

  const save = async (saving: Promise<boolean>, saved?: string) => {
    saving.then(isSaved => isSaved && onSaved?.());
    const outcome = await answerOrWait(saving);
    if (!outcome) return;
    if (saved && outcome !== 'waits') ToastService.showToastInModal(saved);
    closeWithOpeners();
  };

  const changeDate = (dateText: string) =>
    save(changeExpirationDate(node, dateText), `Expiration date was updated to ${dateText}`);

  const expiration = getExpirationString(expirationDate);
  return (
    <BottomPanel onPressOutside={closeSheet} scrolls style={styles.sheet}>
      <CloseButton onPress={closeSheet} style={styles.close} />
      {!!imageUri && (
        <CustomImage resizeMode="contain" source={{ uri: imageUri }} style={styles.picture} />
      )}
      <Text style={styles.name}>{capitalize(window?.expirationName ?? '')}</Text>
      {!!window?.expirationWarning && keepsAsUsual(node, window) && (
        <Text style={styles.days}>
          {window.expirationWarning} to {window.expirationDate} days
        </Text>
      )}
      {!!expiration && (
        <View style={styles.estimate}>
          <Text style={styles.estimateTitle}>{expiration}</Text>
          <Text style={styles.estimateText}>
            Estimated expiration by {formatExpirationDate(expirationDate, 'MMMM DD, YYYY')}
          </Text>
        </View>
      )}
      <View style={styles.frozen}>
        <Text style={styles.frozenText}>Frozen</Text>
        <ThemeSwitch
          name="Frozen"
          onValueChange={() => save(toggleFrozen(node))}
          value={!!frozen}
        />
      </View>
      <ThemeButton
        onPress={() => openDatePicker({ onSelect: changeDate })}
        style={styles.button}
        text="Edit Expiration Date"
        wide
      />
      <Text style={styles.footnote}>
        *Always check the expiration date on the product and use your judgement before consuming
      </Text>
    </BottomPanel>
  );
}

MutatePurchaseModal.displayName = 'MutatePurchaseModal';

const styles = StyleSheet.create({
  sheet: { paddingBottom: 25, paddingHorizontal: 20 },
  close: { alignSelf: 'flex-end', marginTop: 15 },
  picture: { alignSelf: 'center', height: 125, width: 125 },
  name: { ...TEXTS.title, marginTop: 12, textAlign: 'center' },
  days: { ...TEXTS.note, marginTop: 4, textAlign: 'center' },
  estimate: {
    alignItems: 'center',
    backgroundColor: GROUND_GRAY,
    borderRadius: 10,
    gap: 4,
    marginTop: 18,
    padding: 15,
  },
  estimateTitle: { ...TEXTS.name, textAlign: 'center' },
  estimateText: { ...TEXTS.note, textAlign: 'center' },
  frozen: {
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingVertical: 20,
  },
  frozenText: TEXTS.name,
  button: { marginTop: 0 },
  footnote: { ...TEXTS.detail, lineHeight: 17, marginTop: 15, textAlign: 'center' },
});
