import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, TextInput, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useKeyboardHeight } from '../../components/hooks/useKeyboardHeight';
import { useAskBeforeLeaving } from '../../components/sheets/useAskBeforeLeaving';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { CONTROL_GRAY, FAINT_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';

const MAX_LENGTH = 200;
const ABOVE_EDGE = 10;

/** Asks the user to describe a problem. Leaving the screen by its header also sends the report. */
export default function ReportDetailsContainer({
  navigation,
  route,
}: ScreenProps<'ReportDetailsContainer'>) {
  const { title = 'Other', detailsRequred = false, sendReport } = route.params;
  const [detail, setDetail] = useState('');
  const isLeft = useRef(false);
  useAskBeforeLeaving(!!detail.trim());
  const { height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const keyboardHeight = useKeyboardHeight(keyboard.coversWindow);
  const isIncomplete = detailsRequred && !detail.trim();
  const aboveEdge = Math.max(PLATFORM_STYLES.lowestButton, insets.bottom + ABOVE_EDGE);

  const send = async () => {
    // The button can still be pressed while the screen closes.
    if (isLeft.current) return;
    isLeft.current = true;
    navigation.goBack();
    if (!isIncomplete) await sendReport({ detail });
  };

  return (
    <View style={styles.screen}>
      <SimpleHeader bottomBorder goBack={send} title={title} />
      <ScrollView contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
        <Text accessibilityRole="header" style={styles.heading}>
          DESCRIBE THE PROBLEM
        </Text>
        <TextInput
          accessibilityLabel="Describe the problem"
          autoFocus
          maxLength={MAX_LENGTH}
          multiline
          onChangeText={setDetail}
          placeholder={detailsRequred ? undefined : '  Optional'}
          placeholderTextColor={FAINT_GRAY}
          style={[styles.field, { height: Math.min(Math.max(height * 0.15, 100), 150) }]}
        />
      </ScrollView>
      <ThemeButton
        isReady={!isIncomplete}
        onPress={send}
        style={[
          styles.button,
          { bottom: keyboardHeight ? keyboardHeight + ABOVE_EDGE : aboveEdge },
        ]}
        text="Report"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  body: { ...COLUMN, padding: 32 },
  heading: { ...TEXTS.label, textAlign: 'center' },
  field: {
    ...TEXTS.text,
    borderColor: CONTROL_GRAY,
    borderRadius: 5,
    borderWidth: 1,
    marginTop: 16,
    outlineColor: THEME_GREEN,
    padding: 10,
    textAlignVertical: 'top',
  },
  button: { borderRadius: 7, minHeight: 55, position: 'absolute' },
});
