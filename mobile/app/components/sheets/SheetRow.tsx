import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { textScale } from '../../platform/screen/textScale';
import { PressableIfUseful } from '../buttons/PressableIfUseful';

type Props = {
  label: string;
  /** The present value as text. */
  value?: string;
  /** Shown instead of the text, such as a switch. */
  children?: ReactNode;
  onPress?: () => void;
};

/** A row of a sheet with settings: the name is on the left, and the value on the right. */
export const SheetRow = ({ label, value, children, onPress }: Props) => (
  <PressableIfUseful onPress={onPress} style={styles.row}>
    <Text style={styles.label}>{label}</Text>
    {children ?? (
      <Text numberOfLines={3} style={styles.value}>
        {value}
      </Text>
    )}
  </PressableIfUseful>
);

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    borderColor: LINE_GRAY,
    borderTopWidth: 1,
    flexDirection: 'row',
    gap: 16,
    justifyContent: 'space-between',
    minHeight: 60,
    paddingHorizontal: 20,
    paddingVertical: 10,
  },
  label: { ...TEXTS.label, flexShrink: textScale > 1 ? 1 : 0 },
  // Several lines begin below each other. A short text is on the right, because of the row.
  value: { ...TEXTS.label, flexShrink: 1, minWidth: 0 },
});
