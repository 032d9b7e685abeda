import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = { text: string; numberOfLines?: number; style?: StyleProp<ViewStyle> };

/** Shows a line as it is printed on the receipt. */
export const ReceiptText = ({ text, numberOfLines, style }: Props) => (
  <View style={[styles.row, style]}>
    <FontAwesome color={TEXT_SOFT} name="file-text-o" size={11} />
    <Text numberOfLines={numberOfLines} style={styles.text}>
      {text.toUpperCase()}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', gap: 6 },
  text: { ...TEXTS.group, flexShrink: 1 },
});
