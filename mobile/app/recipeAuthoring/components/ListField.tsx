import type { ReactNode } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { FabArrow } from '../../components/buttons/FabArrow';
import { useKeyboardHeight } from '../../components/hooks/useKeyboardHeight';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { keyboard } from '../../platform/keysAndFocus/keyboard';

type Props = {
  label: string;
  /** Shown above the hint. */
  note?: ReactNode;
  hint: string;
  text: string;
  onChangeText: (text: string) => void;
  onNext: () => void;
  autoFocus?: boolean;
};

/**
 * A text area that fills the page, in which the user writes a list, and the arrow to the next step.
 */
export function ListField({ label, note, hint, text, onChangeText, onNext, autoFocus }: Props) {
  const coveredHeight = useKeyboardHeight(keyboard.coversWindow);
  return (
    <>
      <View style={styles.page}>
        {note}
        <Text style={styles.hint}>{hint}</Text>
        <TextInput
          accessibilityLabel={label}
          autoFocus={autoFocus}
          multiline
          onChangeText={onChangeText}
          style={[styles.field, { marginBottom: coveredHeight }]}
          value={text}
        />
      </View>
      <FabArrow onPress={onNext} />
    </>
  );
}

const ROOM_FOR_ARROW = 100;

const styles = StyleSheet.create({
  page: { ...COLUMN, flex: 1 },
  hint: { ...TEXTS.note, paddingBottom: 10, paddingHorizontal: 20, paddingTop: 10 },
  field: {
    ...TEXTS.text,
    flex: 1,
    lineHeight: 22,
    outlineStyle: 'solid',
    outlineWidth: 0,
    paddingBottom: ROOM_FOR_ARROW,
    paddingHorizontal: 20,
    paddingTop: 10,
    textAlignVertical: 'top',
  },
});
