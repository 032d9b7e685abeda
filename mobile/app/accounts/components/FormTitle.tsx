import { StyleSheet, Text } from 'react-native';
import { TEXT_DARK, TEXT_SOFT } from '../../core/theme/colors';

type Props = { title: string; subtitle?: string };

/** The title inside a page whose header has none. */
export const FormTitle = ({ title, subtitle }: Props) => (
  <>
    <Text accessibilityRole="header" style={styles.title}>
      {title}
    </Text>
    {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
  </>
);

const styles = StyleSheet.create({
  title: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 28, lineHeight: 34 },
  subtitle: {
    color: TEXT_SOFT,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    lineHeight: 23,
    marginTop: 10,
  },
});
