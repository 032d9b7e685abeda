import { ScrollView } from 'react-native';
import { REPORT_OPTIONS } from '../../core/reports/reportOptions';
import { ReportListItem, type ReportSubject } from './ReportListItem';

export const ReportList = (subject: ReportSubject) => (
  <ScrollView>
    {REPORT_OPTIONS[subject.type]?.map(option => (
      <ReportListItem {...subject} item={option} key={option.text} />
    ))}
  </ScrollView>
);
