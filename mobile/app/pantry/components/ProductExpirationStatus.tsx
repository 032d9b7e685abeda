import { StyleSheet, Text, View } from 'react-native';
import { THEME_GREEN, WARNING_RED } from '../../core/theme/colors';

const COLORS: Record<string, { backgroundColor: string; color: string } | undefined> = {
  expired: { backgroundColor: WARNING_RED, color: '#FFABA5' },
  warning: { backgroundColor: '#F6D600', color: '#625E4C' },
  good: { backgroundColor: THEME_GREEN, color: '#B4F7DE' },
  frozen: { backgroundColor: '#066FA5', color: '#9BC5DB' },
};
const UNKNOWN = { backgroundColor: 'white', color: 'black' };

const LONG_NAME = 7;

/** Shows a purchase's freshness as a coloured label. */
export function ProductExpirationStatus({
  expirationStatusString,
}: {
  expirationStatusString: string;
}) {
  const { backgroundColor, color } = COLORS[expirationStatusString] ?? UNKNOWN;
  const fontSize = expirationStatusString.length >= LONG_NAME ? 11 : 12;
  return (
    <View style={[styles.chip, { backgroundColor }]}>
      <Text numberOfLines={1} style={[styles.text, { color, fontSize }]}>
        {expirationStatusString.toUpperCase()}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  chip: {
    alignItems: 'center',
    borderRadius: 17.5,
    minHeight: 35,
    justifyContent: 'center',
    paddingHorizontal: 15,
  },
  text: { fontFamily: 'Lato-Black' },
});
