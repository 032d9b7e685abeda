import { request } from '../core/graphql/send';
import { CREATE_REPORT } from '../core/reports/reportCatalog';

type Rating = { positive?: boolean; reason?: string };

export const sendRating = ({ positive, reason }: Rating) =>
  request(CREATE_REPORT, {
    reportType: positive ? 'RATING_POSITIVE' : 'RATING_NEGATIVE',
    problem: 'RATE APP',
    detail: reason,
  });
