import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { Image, StyleSheet, Text, TouchableOpacity } from 'react-native';
import type { RouteParams } from '../../core/navigation/routeParams';
import { FAINT_GRAY, TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { ReportSubject } from '../lists/ReportListItem';

export function FoundSomethingWrong({ type, id }: Pick<ReportSubject, 'type' | 'id'>) {
  const navigation = useNavigation<StackNavigationProp<RouteParams>>();
  return (
    <TouchableOpacity
      accessibilityRole="button"
      onPress={() => navigation.navigate('ReportContainer', { type, id })}
      style={styles.row}
    >
      <Image source={require('../../../assets/icons/report.png')} style={styles.icon} />
      <Text style={styles.text}>Found something wrong?</Text>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 10,
    justifyContent: 'center',
    minHeight: 45,
    width: '100%',
  },
  icon: { height: 20, resizeMode: 'contain', tintColor: FAINT_GRAY, width: 20 },
  text: { ...TEXTS.label, color: TEXT_SOFT },
});
