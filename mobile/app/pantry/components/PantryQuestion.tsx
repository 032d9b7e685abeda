import { StyleSheet, Text } from 'react-native';
import { BottomPanel } from '../../components/common/BottomPanel';
import { ThemeButton, ThemeButtonText } from '../../components/common/ThemeButton';

type Props = {
  title?: string;
  text: string;
  mainButton: string;
  onMainPress: () => void;
  otherButton: string;
  onOtherPress: () => void;
  onPressOutside: () => void;
};

/** A question about the pantry, over the sheet that raised it. */
export const PantryQuestion = ({
  title,
  text,
  mainButton,
  onMainPress,
  otherButton,
  onOtherPress,
  onPressOutside,
}: Props) => (
  <BottomPanel onPressOutside={onPressOutside} style={styles.card}>
    {!!title && <Text style={styles.title}>{title}</Text>}
    <Text style={title ? styles.text : styles.question}>{text}</Text>
    <ThemeButton onPress={onMainPress} style={styles.button} text={mainButton} />
    <ThemeButtonText onPress={onOtherPress} style={styles.other} text={otherButton} />
  </BottomPanel>
);

const styles = StyleSheet.create({
  card: { paddingBottom: 25, paddingHorizontal: 25, paddingTop: 30 },
  title: { color: '#333', fontFamily: 'Lato-Black', fontSize: 20, textAlign: 'center' },
  question: {
    color: '#333',
    fontFamily: 'Lato-Bold',
    fontSize: 18,
    lineHeight: 25,
    textAlign: 'center',
  },
  text: {
    color: '#475467',
    fontFamily: 'Lato',
    fontSize: 15,
    lineHeight: 22,
    marginTop: 12,
    textAlign: 'center',
  },
  button: { flexGrow: 0, marginTop: 25 },
  other: { marginTop: 10, padding: 8 },
});
