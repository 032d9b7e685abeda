import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { useState } from 'react';
import { track } from '../../core/analytics/track';
import type { RouteParams } from '../../core/navigation/routeParams';
import { createReport } from '../../core/reports/createReport';
import type { Report } from '../../core/reports/reportCatalog';
import type { ReportOption, ReportType } from '../../core/reports/reportOptions';
import { ToastService } from '../../core/toast/toastService';
import { Loading } from '../waiting/Loading';
import { ChoiceRow } from './ChoiceRow';

export type ReportSubject = {
  type: ReportType;
  id: string;
  /** More fields for the report; they override those that this component sets. */
  additionalParams?: Report;
};

type Props = ReportSubject & { item: ReportOption };

/** A row for one kind of problem. A tap asks the user to describe it, and then sends the report. */
export function ReportListItem({
  type,
  id,
  additionalParams,
  item: { text, detailsRequred },
}: Props) {
  const navigation = useNavigation<StackNavigationProp<RouteParams>>();
  const [isSending, setIsSending] = useState(false);

  const send = async (detail: string) => {
    setIsSending(true);
    const report = { id, reportType: type, problem: text, detail, ...additionalParams };
    const answer = await createReport(report);
    if (answer && answer !== 'waits' && answer.message) ToastService.showToast(answer.message);
    setIsSending(false);
  };

  const sendReport = async ({ detail }: { detail: string }) => {
    navigation.goBack();
    track('SEND_REPORT', {
      id,
      report_option: text,
      report_type: type,
      report_detail: detail,
    });
    await send(detail);
  };

  return (
    <ChoiceRow
      onPress={() =>
        navigation.navigate('ReportDetailsContainer', { title: text, detailsRequred, sendReport })
      }
      text={text}
    >
      {isSending && <Loading size="small" spinner />}
    </ChoiceRow>
  );
}
