import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { ThemeTextInputNew } from '../../components/fields/ThemeTextInputNew';
import { SimpleHeaderPure } from '../../components/headers/SimpleHeader';
import { useKeyboardHeight } from '../../components/hooks/useKeyboardHeight';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { keyboard } from '../../platform/keysAndFocus/keyboard';

const ZIP_LENGTH = 5;

type Props = {
  title?: string;
  buttonText?: string;
  /** The ZIP code that the field starts with. */
  entered?: string;
  /** The last ZIP code wasn't found. */
  tryAgain?: boolean;
  /** Called when the user leaves without a ZIP code. */
  onCancel?: () => void;
  onSaveZip: (zipCode: string) => void;
  onClose: () => void;
};

/**
 * Asks for the household's ZIP code. It closes at once; the component that opened it saves the
 * code.
 */
export function SetZipCodeModal({
  title = 'Enter your zip code',
  buttonText = 'Save',
  entered = '',
  tryAgain,
  onCancel,
  onSaveZip,
  onClose,
}: Props) {
  const [zipCode, setZipCode] = useState(entered);
  const keyboardHeight = useKeyboardHeight(keyboard.coversWindow);
  const isValid = zipCode.trim().length >= ZIP_LENGTH;
  const save = () => {
    if (!isValid) return;
    onSaveZip(zipCode);
    onClose();
  };
  const leave = () => {
    onCancel?.();
    onClose();
  };
  return (
    <BottomPanel onPressOutside={leave}>
      <SimpleHeaderPure
        bottomBorder
        goBack={leave}
        style={styles.header}
        title={tryAgain ? "Can't find ZIP code" : title}
      />
      <View style={[styles.body, { paddingBottom: keyboardHeight + 20 }]}>
        <ThemeTextInputNew
          autoFocus
          blurOnSubmit={isValid}
          inputMode="numeric"
          isValid={isValid}
          maxLength={ZIP_LENGTH}
          name="ZIP code"
          onChangeText={setZipCode}
          onSubmitEditing={save}
          placeholder={
            tryAgain ? 'Please check your ZIP code and try again' : 'Please enter your ZIP code'
          }
          value={zipCode}
        />
        <ThemeButton isReady={isValid} onPress={save} text={buttonText} wide />
      </View>
    </BottomPanel>
  );
}
SetZipCodeModal.displayName = 'SetZipCodeModal';

const styles = StyleSheet.create({
  header: { paddingTop: 12 },
  body: { gap: 10, padding: 20 },
});
