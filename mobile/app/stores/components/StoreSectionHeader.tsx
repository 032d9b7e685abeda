import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { THEME_GREEN } from '../../core/theme/colors';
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
    {!!action && (
      <TouchableOpacity
        accessibilityLabel={isPlace ? `Change ZIP code ${action}` : action}
        accessibilityRole="button"
        hitSlop={12}
        onPress={onPress}
        style={styles.action}
      >
        {isPlace && <FontAwesome color={THEME_GREEN} name="map-marker" size={18} />}
        <Text style={styles.actionText}>{action}</Text>
      </TouchableOpacity>
    )}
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
  action: { alignItems: 'center', flexDirection: 'row', gap: 6 },
  actionText: TEXTS.action,
});
