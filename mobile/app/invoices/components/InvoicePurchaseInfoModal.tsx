import { StyleSheet, Text, View } from 'react-native';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { useSheet } from '../../core/sheets';

/** Explains why some purchases of an invoice are not in the pantry. */
export function InvoicePurchaseInfoModal({ onChange }: { onChange?: () => void }) {
  const { closeSheet } = useSheet();
  const change = () => {
    onChange?.();
    closeSheet();
  };
  return (
    <BottomPanel onPressOutside={closeSheet}>
      <View style={styles.body}>
        <Explanation>
          These items were not imported to your Pantry because the store Import Settings is set to
          <Text style={styles.setting}> Only Food</Text>.
        </Explanation>
        <Explanation>
          You can change the Import Setting to import all purchases or you can select products and
          add them to your Pantry.
        </Explanation>
        <ThemeButton onPress={change} text="Change the store import setting" wide />
        <ThemeButtonText onPress={closeSheet} text="Close" />
      </View>
    </BottomPanel>
  );
}
InvoicePurchaseInfoModal.displayName = 'InvoicePurchaseInfoModal';

const styles = StyleSheet.create({
  body: { alignItems: 'center', gap: 18, padding: 25 },
  setting: { fontFamily: 'Lato-Black' },
});
