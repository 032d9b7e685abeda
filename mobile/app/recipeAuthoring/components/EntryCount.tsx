import { StyleSheet, Text } from 'react-native';
import { TEXTS } from '../../core/theme/texts';

type Props = { count: number; word: string };

/** Shows a text such as "NO STEPS", "1 STEP" or "2 STEPS". */
export const EntryCount = ({ count, word }: Props) => (
  <Text style={styles.count}>{`${count || 'NO'} ${word}${count === 1 ? '' : 'S'}`}</Text>
);

const styles = StyleSheet.create({ count: { ...TEXTS.group, marginBottom: 8 } });
