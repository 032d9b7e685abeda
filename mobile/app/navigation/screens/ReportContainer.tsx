import { StyleSheet, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { ReportList } from '../../components/lists/ReportList';
import type { ScreenProps } from '../../core/navigation/routeParams';

export default function ReportContainer({ route }: ScreenProps<'ReportContainer'>) {
  return (
    <View style={styles.screen}>
      <SimpleHeader bottomBorder iconName="close" title="Report a problem" />
      <ReportList {...route.params} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
