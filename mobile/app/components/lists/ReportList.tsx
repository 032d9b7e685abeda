import { ScrollView, StyleSheet } from 'react-native';
import { REPORT_OPTIONS } from '../../core/reports/reportOptions';
import { COLUMN } from '../../core/theme/rows';
import { ReportListItem, type ReportSubject } from './ReportListItem';

export const ReportList = (subject: ReportSubject) => (
  <ScrollView contentContainerStyle={styles.list}>
    {REPORT_OPTIONS[subject.type]?.map(option => (
      <ReportListItem {...subject} item={option} key={option.text} />
    ))}
  </ScrollView>
);

const styles = StyleSheet.create({
  list: COLUMN,
});
