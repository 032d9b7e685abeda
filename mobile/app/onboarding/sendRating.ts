import { client } from '../core/graphql/client';
import { CREATE_REPORT } from '../core/reports/reportCatalog';

type Rating = { positive?: boolean; reason?: string };

export const sendRating = ({ positive, reason }: Rating) =>
  client.mutate({
    mutation: CREATE_REPORT,
    variables: {
      reportType: positive ? 'RATING_POSITIVE' : 'RATING_NEGATIVE',
      problem: 'RATE APP',
      detail: reason,
    },
  });
