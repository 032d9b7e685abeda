import { ScrollView, StyleSheet } from 'react-native';
import { REPORT_OPTIONS } from '../../core/reports/reportOptions';
import { MAX_MOBILE_WIDTH } from '../../platform/screen/screenLimits';
import { ReportListItem, type ReportSubject } from './ReportListItem';

export const ReportList = (subject: ReportSubject) => (
  <ScrollView contentContainerStyle={styles.list}>
    {REPORT_OPTIONS[subject.type]?.map(option => (
      <ReportListItem {...subject} item={option} key={option.text} />
    ))}
  </ScrollView>
);

const styles = StyleSheet.create({
  list: { alignSelf: 'center', maxWidth: MAX_MOBILE_WIDTH, width: '100%' },
});
