import { StyleSheet, Text, View } from 'react-native';
import { KeepToastsAbove } from '../../components/buttons/KeepToastsAbove';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { Loading } from '../../components/waiting/Loading';
import { LINE_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  loadingFilteredResults: boolean;
  /** A text such as "Show 12 recipes". */
  text: string;
  goBack: () => void;
};

/** The button below the filters. It shows the number of results and returns to them. */
export const FilterFooter = ({ loadingFilteredResults, text, goBack }: Props) => (
  <View style={styles.footer}>
    <KeepToastsAbove />
    {loadingFilteredResults ? (
      <View style={styles.loading}>
        <Text style={styles.text}>{'Filtering  '}</Text>
        <Loading color={THEME_GREEN} size="small" spinner />
      </View>
    ) : (
      <ThemeButton onPress={goBack} text={text} />
    )}
  </View>
);

const styles = StyleSheet.create({
  footer: {
    backgroundColor: 'white',
    borderTopColor: LINE_GRAY,
    borderTopWidth: 1,
    flexDirection: 'row',
    minHeight: 76,
    justifyContent: 'center',
    paddingBottom: 10,
    paddingHorizontal: 20,
  },
  loading: { alignItems: 'center', flexDirection: 'row' },
  text: TEXTS.text,
});
