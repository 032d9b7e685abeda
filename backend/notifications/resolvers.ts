import { addRow, one, run } from '../core/database/database.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { callerLimit } from '../core/limits/callerLimit.ts';
import { refuse } from '../core/refusals/errors.ts';
import { senderOf } from '../core/web/pictureQuota.ts';
import { hideReviewer } from '../reviews/hiddenReviewers.ts';

/** Somebody reads them all. The mails begin with the first reports of each person and region. */
const newReports = callerLimit({ perUser: 20, perNetwork: 60, minutes: 60 });

/** How satisfied users are with the application is stored with the reports. */
export const APPLICATION_RATING = 'RATE APP';

export const resolvers = defineResolvers({
  Query: {
    hasRatedApp: (_, __, context) =>
      one`
        SELECT 1 FROM reports WHERE userId = ${context.requireUser().id}
        AND problem = ${APPLICATION_RATING}` !== undefined,
  },
  Mutation: {
    createReportMutation(_, { reportType, problem, detail, ...subject }, context) {
      const { userId, region } = senderOf(context);
      if (!newReports.allow(context)) {
        refuse('You have reported a lot. Please try again in an hour.', 'UNAVAILABLE');
      }
      const id = addRow('reports', {
        userId,
        region,
        reportType,
        problem,
        detail,
        subject: JSON.stringify(subject),
        recordedAt: new Date().toISOString(),
      });
      const isHidden =
        reportType === 'USER_RATING' && hideReviewer(context.requireUser(), Number(subject.id));
      return {
        message: isHidden
          ? 'Thank you! We will look into it. You won’t see this person’s reviews any more.'
          : 'Thank you! We will look into it.',
        report: { id },
      };
    },
    openNotificationMutation(_, { messageToUserId }, context) {
      run`
        UPDATE messages SET openedAt = ${Date.now()} WHERE id = ${Number(messageToUserId)}
        AND userId = ${context.requireUser().id}`;
    },
    dynamicLinkClickMutation: (_, __, context) => ({ success: Boolean(context.requireUser()) }),
  },
});
