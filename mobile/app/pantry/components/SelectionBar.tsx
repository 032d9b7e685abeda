import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { CloseOnBack } from '../../components/sheets/CloseOnBack';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  cancelText: string;
  onCancel: () => void;
  /** For screens whose header has a title and tabs, which are lower than a search field. */
  isLow?: boolean;
  children?: ReactNode;
};

/** Replaces a screen's search field while something is selected. */
export const SelectionBar = ({ cancelText, onCancel, isLow, children }: Props) => (
  <SafeAreaView edges={['top']} style={styles.bar}>
    <CloseOnBack onBack={onCancel} />
    <TouchableOpacity
      accessibilityRole="button"
      hitSlop={10}
      onPress={onCancel}
      style={[styles.cancel, isLow && styles.lowCancel]}
    >
      <Text style={styles.cancelText}>{cancelText}</Text>
    </TouchableOpacity>
    {children}
  </SafeAreaView>
);

const styles = StyleSheet.create({
  bar: { backgroundColor: 'white', paddingHorizontal: 20 },
  // The same height as the search field, so that the list below doesn't move.
  cancel: { alignSelf: 'flex-start', minHeight: 65, justifyContent: 'center', paddingBottom: 10 },
  lowCancel: { minHeight: 43 },
  cancelText: TEXTS.command,
});
