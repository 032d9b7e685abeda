import { Image, StyleSheet, Text, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { track } from '../../core/analytics/track';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  /** Where the card is shown, for the analytics. */
  context: string;
  onOpenFilter: () => void;
};

/** Shown between many results. It offers to filter them. */
export const NarrowResultsCard = ({ context, onOpenFilter }: Props) => (
  <View style={styles.card}>
    <Text accessibilityRole="header" style={styles.title}>
      Want to narrow down the results?
    </Text>
    <Text style={styles.text}>
      {'Filter recipes by ingredients in your pantry, diet,\ntime to cook and more.'}
    </Text>
    <View style={styles.button}>
      <ThemeButton
        icon={<Image source={require('../../../assets/icons/filter.png')} style={styles.icon} />}
        onPress={() => {
          track('BANNER_PRESSED', { name: `FilterCard_${context}` });
          onOpenFilter();
        }}
        style={styles.buttonSize}
        text="FILTER RECIPES"
      />
    </View>
  </View>
);

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    borderBottomWidth: 5,
    borderColor: LINE_GRAY,
    borderTopWidth: 5,
    marginBottom: 16,
    paddingHorizontal: 15,
    paddingVertical: 20,
  },
  title: TEXTS.section,
  text: { ...TEXTS.note, marginTop: 6, textAlign: 'center' },
  button: { flexDirection: 'row', marginTop: 5 },
  buttonSize: { minHeight: 35, maxWidth: 220 },
  icon: { height: 16, marginRight: 8, tintColor: 'white', width: 16 },
});
