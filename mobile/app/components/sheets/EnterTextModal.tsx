import { useState } from 'react';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';
import { useSheet } from '../../core/sheets';
import { showFailure } from '../../core/toast/failures';
import { caretAtEnd } from '../../platform/keysAndFocus/caretAtEnd';
import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { isIphoneX } from '../../platform/settings/deviceFacts';
import { ThemeButton, ThemeButtonText } from '../buttons/ThemeButton';
import { TEXT_BOX, ThemeTextInput } from '../fields/ThemeTextInput';
import { useKeyboardHeight } from '../hooks/useKeyboardHeight';
import { useOneAtATime } from '../hooks/useOneAtATime';
import { useScreenWidth } from '../hooks/useScreenWidth';
import { Loading } from '../waiting/Loading';
import { askBeforeClosing } from './askBeforeClosing';
import { BottomPanel } from './BottomPanel';
import { SheetTitle } from './SheetTitle';

const LONG_TEXT = 200;
const HEIGHT_AROUND_FIELD = 230;

type Props = {
  title?: string;
  placeholder?: string;
  /** The text that the field starts with. */
  text?: string;
  limit?: number;
  /** The text can't be saved while it is empty or blank. */
  required?: boolean;
  /** The modal stays open after a save: the caller closes it. */
  noClose?: boolean;
  /** Returns whether the text was saved. If it was refused, the user has been told why. */
  onSave?: (text: string) => Promise<boolean | undefined> | boolean;
};

function panelHeight(text: string, keyboardHeight: number, screenHeight: number) {
  const isLong = text.length > LONG_TEXT;
  if (!keyboardHeight) return isLong ? 550 : 450;
  return isLong ? screenHeight - (isIphoneX ? 30 : 0) : keyboardHeight + 350;
}

/** Lets the user type one text above the keyboard, and asks before it discards what isn't saved. */
export function EnterTextModal({
  title,
  placeholder,
  text: startText = '',
  limit,
  required,
  noClose,
  onSave = () => true,
}: Props) {
  const [text, setText] = useState(startText);
  const [isSaving, setSaving] = useState(false);
  const keyboardHeight = useKeyboardHeight();
  const { currentScreenHeight } = useScreenWidth();
  const { closeSheet } = useSheet();

  const closeUnlessUnsaved = () => {
    if (!text || text === startText) closeSheet();
    else askBeforeClosing(closeSheet);
  };

  const leave = () => (keyboardHeight ? Keyboard.dismiss() : closeUnlessUnsaved());

  const save = useOneAtATime(async () => {
    setSaving(true);
    const isSaved = await Promise.resolve(onSave(text)).catch(showFailure);
    // Otherwise the sheet stays open, because the typed text is stored nowhere else.
    if (!isSaved) setSaving(false);
    else if (!noClose) closeSheet();
  });

  const height = panelHeight(text, keyboardHeight, currentScreenHeight);
  const fieldHeight = keyboardHeight ? height - keyboardHeight - HEIGHT_AROUND_FIELD : 150;
  const shownHeight = keyboard.coversWindow ? height : height - keyboardHeight;
  return (
    <BottomPanel onPressOutside={leave} style={{ height: shownHeight, maxHeight: '100%' }}>
      <Pressable accessible={false} onPress={leave} tabIndex={-1}>
        <SheetTitle>{title}</SheetTitle>
      </Pressable>
      <View style={styles.field}>
        <ThemeTextInput
          {...caretAtEnd}
          accessibilityLabel={title}
          autoFocus
          hideLimit
          limit={limit}
          multiline
          noUnderline
          onChangeText={setText}
          placeholder={placeholder}
          style={{ height: fieldHeight, textAlignVertical: 'top' }}
          value={text}
        />
      </View>
      {isSaving ? (
        <Loading />
      ) : (
        <View style={styles.buttons}>
          <ThemeButton isReady={!required || !!text.trim()} onPress={save} text="Save" wide />
          <ThemeButtonText onPress={closeUnlessUnsaved} style={styles.cancel} text="Cancel" />
        </View>
      )}
    </BottomPanel>
  );
}

EnterTextModal.displayName = 'EnterTextModal';

const styles = StyleSheet.create({
  field: {
    ...TEXT_BOX,
    margin: 20,
    marginBottom: 0,
  },
  buttons: { paddingHorizontal: 20, paddingTop: 10 },
  cancel: { paddingVertical: 12 },
});
