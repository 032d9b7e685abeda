import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  label: string;
  /** What is chosen, as text. */
  value?: string;
  /** In place of a text, what it is changed with. */
  children?: ReactNode;
  onPress?: () => void;
};

/** One line of a sheet in which something is set up: its name at the left, its value at the right. */
export function SheetRow({ label, value, children, onPress }: Props) {
  const content = (
    <>
      <Text style={styles.label}>{label}</Text>
      {children ?? (
        <Text numberOfLines={3} style={styles.value}>
          {value}
        </Text>
      )}
    </>
  );
  if (!onPress) return <View style={styles.row}>{content}</View>;
  return (
    <Pressable accessibilityRole="button" onPress={onPress} style={styles.row}>
      {content}
    </Pressable>
  );
}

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
  label: TEXTS.label,
  value: { ...TEXTS.label, flexShrink: 1, textAlign: 'right' },
});
