import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, View } from 'react-native';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = { text: string; numberOfLines?: number };

/** Shows a line as it is printed on the receipt. */
export const ReceiptText = ({ text, numberOfLines }: Props) => (
  <View style={styles.row}>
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
