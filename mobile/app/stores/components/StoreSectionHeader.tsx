import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { ZipCodeLink } from '../../components/buttons/ZipCodeLink';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  title: string;
  /** Shown at the right end: the label of a link, or the place where the stores are. */
  action?: string;
  isPlace?: boolean;
  onPress?: () => void;
};

export const StoreSectionHeader = ({ title, action, isPlace, onPress }: Props) => (
  <View style={styles.header}>
    <Text accessibilityRole="header" style={styles.title}>
      {title}
    </Text>
    {!!action &&
      (isPlace ? (
        <ZipCodeLink onPress={onPress} zipCode={action} />
      ) : (
        <TouchableOpacity accessibilityRole="button" hitSlop={12} onPress={onPress}>
          <Text style={TEXTS.action}>{action}</Text>
        </TouchableOpacity>
      ))}
  </View>
);

const styles = StyleSheet.create({
  header: {
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingBottom: 8,
    paddingHorizontal: 20,
    paddingTop: 24,
  },
  title: TEXTS.section,
});
