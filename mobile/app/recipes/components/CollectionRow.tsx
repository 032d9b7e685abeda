import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  name: string;
  /** Shown below the name. */
  count?: string;
  onPress: () => void;
  /** The pictures at the left. */
  children: ReactNode;
};

export const CollectionRow = ({ name, count, onPress, children }: Props) => (
  <TouchableOpacity
    accessibilityRole="button"
    activeOpacity={0.5}
    onPress={onPress}
    style={styles.row}
  >
    <View style={styles.pictures}>{children}</View>
    <View style={styles.text}>
      <Text numberOfLines={2} style={styles.name}>
        {name}
      </Text>
      {!!count && <Text style={styles.count}>{count}</Text>}
    </View>
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', gap: 15, padding: 10 },
  pictures: { height: 65, width: 93 },
  text: { flex: 1 },
  name: TEXTS.title,
  count: { ...TEXTS.detail, letterSpacing: 0.5, marginTop: 4 },
});
