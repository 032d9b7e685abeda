import { createReport } from '../core/reports/createReport';

type Rating = { positive?: boolean; reason?: string };

export const sendRating = ({ positive, reason }: Rating) =>
  createReport({
    reportType: positive ? 'RATING_POSITIVE' : 'RATING_NEGATIVE',
    problem: 'RATE APP',
    detail: reason,
  });
