import { addRow } from '../core/database.ts';
import type { Resolvers } from '../core/schema.ts';

type Report = { reportType?: string; problem?: string; detail?: string } & Record<string, unknown>;

export const reportResolvers: Resolvers = {
  Mutation: {
    createReportMutation(_, { reportType, problem, detail, ...subject }: Report, context) {
      const id = addRow('reports', {
        userId: context.requireUser().id,
        reportType,
        problem,
        detail,
        subject: JSON.stringify(subject),
        recordedAt: new Date().toISOString(),
      });
      return { message: 'Thank you! We will look into it.', report: { id } };
    },
  },
};
