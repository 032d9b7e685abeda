import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { GROUND_GRAY, TEXT_SOFT, WARNING_RED } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';

const TINTS = { grey: GROUND_GRAY, red: '#FEF3F2', yellow: '#FFFAEB' };

type Props = {
  title: string;
  subtitle?: string;
  /** Without it the row can't be pressed. */
  onPress?: () => void;
  tint?: keyof typeof TINTS;
  warns?: boolean;
  /** Shown at the right end, before the arrow. */
  children?: ReactNode;
  hidesArrow?: boolean;
};

/** A row with a fact about a store connection, or with an action. */
export const DetailRow = ({
  title,
  subtitle,
  onPress,
  tint,
  warns,
  children,
  hidesArrow,
}: Props) => {
  const look = [styles.row, tint && { backgroundColor: TINTS[tint] }];
  const content = (
    <>
      <View style={styles.texts}>
        <Text style={[styles.title, warns && styles.warning]}>{title}</Text>
        {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
      </View>
      {children}
      {!!onPress && !hidesArrow && <FontAwesome color={TEXT_SOFT} name="angle-right" size={22} />}
    </>
  );
  // Screen readers can't reach a switch inside a button, not even a disabled one.
  if (!onPress) return <View style={look}>{content}</View>;
  return (
    <TouchableOpacity accessibilityRole="button" onPress={onPress} style={look}>
      {content}
    </TouchableOpacity>
  );
};

const styles = StyleSheet.create({
  row: { ...LINED_ROW, gap: 12, minHeight: 66, paddingHorizontal: 20, paddingVertical: 12 },
  texts: { flex: 1, gap: 4 },
  title: TEXTS.name,
  warning: { color: WARNING_RED },
  subtitle: { ...TEXTS.detail, lineHeight: 18 },
});
