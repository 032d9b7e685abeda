import { addRow, one, run } from '../core/database/database.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';

export const reportResolvers = defineResolvers({
  Query: {
    hasRatedApp: (_, __, context) =>
      one(
        "SELECT 1 FROM reports WHERE userId = ? AND problem = 'RATE APP'",
        context.requireUser().id,
      ) !== undefined,
  },
  Mutation: {
    createReportMutation(_, { reportType, problem, detail, ...subject }, context) {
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
    openNotificationMutation(_, { messageToUserId }, context) {
      run(
        'UPDATE messages SET openedAt = ? WHERE id = ? AND userId = ?',
        Date.now(),
        Number(messageToUserId),
        context.requireUser().id,
      );
    },
    dynamicLinkClickMutation: (_, __, context) => ({ success: Boolean(context.requireUser()) }),
  },
});
