import { StyleSheet, View } from 'react-native';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { TEXT_BOX, ThemeTextInput } from '../../components/fields/ThemeTextInput';
import { useKeyboardHeight } from '../../components/hooks/useKeyboardHeight';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { ToastComponent } from '../../components/sheets/ToastComponent';
import { Loading } from '../../components/waiting/Loading';
import { openPassingModal, useSheet } from '../../core/sheets';
import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { useRecipeImport } from '../useRecipeImport';
import { ImportRecipeCard } from './ImportRecipeCard';
import { ImportRecipeSuccessModal } from './ImportRecipeSuccessModal';

export type ImportRecipeModalProps = {
  /** The address that the field starts with. */
  url?: string;
  /** Doesn't fill in an address from the clipboard. */
  ignoreClipboard?: boolean;
};

const BARS = {
  loading: { subtitle: 'Looking for recipe...', buttonText: 'CANCEL' },
  pasted: { subtitle: 'Recipe URL pasted automagically!', buttonText: 'CLEAR URL' },
  invalid: { subtitle: 'This doesn’t look like a valid URL', buttonText: 'CLEAR URL' },
  failed: { subtitle: "Sorry we didn't find a recipe at this URL", buttonText: 'CLEAR URL' },
};

/** Imports a recipe from the address of a web page. */
export function ImportRecipeModal(props: ImportRecipeModalProps) {
  const { closeSheet } = useSheet();
  const keyboardHeight = useKeyboardHeight(keyboard.coversWindow);
  const { url, state, change, submit, cancel } = useRecipeImport({
    ...props,
    onImported: (recipe, created) => {
      const addAnother = () => openPassingModal(<ImportRecipeModal ignoreClipboard />);
      const found = { addAnother, created, recipe };
      openPassingModal(<ImportRecipeSuccessModal {...found} />);
    },
  });
  const isLoading = state === 'loading';
  const hasFailed = state === 'failed';
  const bar = state !== 'editing' && BARS[state];

  const pressBar = () => {
    if (!isLoading) {
      change('');
      return;
    }
    cancel();
    closeSheet();
  };

  const renderButton = () => {
    if (hasFailed) return null;
    if (isLoading) return <Loading style={styles.loading} />;
    return url ? (
      <ThemeButton onPress={submit} text="Import recipe" wide />
    ) : (
      <ThemeButtonText onPress={closeSheet} text="Go back" />
    );
  };

  return (
    <BottomPanel
      onPressOutside={isLoading ? undefined : closeSheet}
      scrolls
      style={{ marginBottom: keyboardHeight }}
    >
      <SheetTitle>{hasFailed ? 'Not Able To Import' : 'Import Recipe'}</SheetTitle>
      <ImportRecipeCard error={hasFailed} />
      <View style={styles.form}>
        <ThemeTextInput
          accessibilityLabel="Recipe URL"
          autoCapitalize="none"
          autoCorrect={false}
          autoFocus
          containerStyle={styles.address}
          editable={!isLoading}
          error={state === 'invalid' || hasFailed}
          errorHighlight
          inputMode="url"
          noUnderline
          onChangeText={change}
          onSubmitEditing={submit}
          placeholder="Paste recipe URL here"
          returnKeyType="go"
          submitBehavior="submit"
          value={url}
        />
        <View style={styles.button}>{renderButton()}</View>
      </View>
      <View accessibilityLiveRegion="polite" style={styles.bar}>
        {bar && <ToastComponent {...bar} key={state} onPress={pressBar} style={styles.bar} />}
      </View>
    </BottomPanel>
  );
}

ImportRecipeModal.displayName = 'ImportRecipeModal';

const styles = StyleSheet.create({
  form: { gap: 10, paddingBottom: 15, paddingHorizontal: 20, paddingTop: 12 },
  address: { ...TEXT_BOX, paddingBottom: 8 },
  button: { minHeight: 50, justifyContent: 'center' },
  loading: { flex: 1 },
  bar: { minHeight: 75 },
});
