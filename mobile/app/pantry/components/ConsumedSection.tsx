import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { LINE_GRAY, TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import dayjs from '../../core/utils/dayjs';

type Props = { consumedAt?: string | null; onUndo?: () => void };

/** Tells when a purchase was used up, and lets the user undo that. */
export const ConsumedSection = ({ consumedAt, onUndo }: Props) => (
  <View style={styles.section}>
    <View style={styles.half}>
      <Image
        source={require('../../../assets/icons/productOptions/trash.png')}
        style={styles.icon}
      />
      <Text style={styles.date}>{dayjs(consumedAt ?? undefined).format('MMMM DD, YYYY')}</Text>
      <Text style={styles.caption}>CONSUMED</Text>
    </View>
    {onUndo && (
      <TouchableOpacity
        accessibilityRole="button"
        onPress={onUndo}
        style={[styles.half, styles.undo]}
      >
        <Image
          source={require('../../../assets/icons/undo.png')}
          style={[styles.icon, styles.green]}
        />
        <Text style={styles.undoText}>UNDO</Text>
      </TouchableOpacity>
    )}
  </View>
);

const styles = StyleSheet.create({
  section: { flexDirection: 'row', minHeight: 100 },
  half: { alignItems: 'center', flex: 1, gap: 5, justifyContent: 'center' },
  icon: { height: 24, tintColor: TEXT_DARK, width: 24 },
  date: TEXTS.label,
  caption: TEXTS.group,
  undo: { borderLeftColor: LINE_GRAY, borderLeftWidth: 1 },
  green: { tintColor: THEME_GREEN },
  undoText: TEXTS.link,
});
