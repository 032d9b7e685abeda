import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc.js';
import { checkMayPublish } from '../accounts/silencedAuthors.ts';
import { acceptedFields } from '../core/changes/changeTimes.ts';
import { addRow, changeRow, count, run } from '../core/database/database.ts';
import { daysAgo } from '../core/dates/daysAgo.ts';
import { DAY_MINUTES } from '../core/dates/durations.ts';
import type { Context, User } from '../core/graphql/context.ts';
import type { Arguments } from '../core/graphql/contract.d.ts';
import { callerLimit } from '../core/limits/callerLimit.ts';
import type { Caller } from '../core/limits/callers.ts';
import { refuse } from '../core/refusals/errors.ts';
import { dietNamed } from './diets.ts';
import { MOST_DAYS } from './planItems.ts';
import type { Plan } from './tables.ts';

dayjs.extend(utc);

const LONGEST_TITLE = 55;
const LONGEST_DESCRIPTION = 500;
const MOST_PEOPLE = 100;

const between = (
  lowest: number,
  value: number | null | undefined,
  highest: number,
  what: string,
) =>
  value == null || (value >= lowest && value <= highest)
    ? (value ?? undefined)
    : refuse(`${what} must be between ${lowest} and ${highest}`);

function checkedTitle(text: string) {
  const title = text.trim();
  if (!title) refuse('A plan needs a title');
  if (title.length > LONGEST_TITLE) refuse(`A title can have up to ${LONGEST_TITLE} characters`);
  return title;
}

function checkedDay(text?: string | null) {
  if (text == null) return undefined;
  const isDay = /^20\d\d-\d\d-\d\d$/.test(text) && dayjs.utc(text).format('YYYY-MM-DD') === text;
  return isDay ? text : refuse('Write a day as 2026-03-31');
}

/** Every household is offered them. */
const MOST_PUBLIC = 20;

/** Otherwise one person could fill the list as many guests. */
const newPublicPlans = callerLimit({
  perNetwork: 2 * MOST_PUBLIC,
  minutes: DAY_MINUTES,
  sparesOwnMachine: true,
});

function checkPublished({ userId }: Plan, caller: Caller) {
  if (userId) checkMayPublish({ id: userId });
  if (count`FROM plans WHERE userId = ${userId} AND isPublic` >= MOST_PUBLIC) {
    refuse(`You can share up to ${MOST_PUBLIC} plans with everybody`);
  }
  if (!newPublicPlans.allow(caller)) {
    refuse('Many plans were shared from your network today. Please share this one tomorrow.');
  }
}

/** Changes the given fields, except those that somebody has changed later. */
export function changePlan(plan: Plan, change: Arguments['Mutation.editPlan'], context: Context) {
  const { title, description, dietName } = change;
  if (description && description.length > LONGEST_DESCRIPTION) {
    refuse(`A description can have up to ${LONGEST_DESCRIPTION} characters`);
  }
  const isTemplate = plan.currentState === 'TEMPLATE';
  if (isTemplate && change.public && !plan.isPublic) checkPublished(plan, context);
  const fields = {
    name: title == null ? undefined : checkedTitle(title),
    description: description ?? undefined,
    diet: dietName == null ? undefined : dietNamed(dietName),
    numberOfPeople: between(1, change.numberOfPeople, MOST_PEOPLE, 'The number of people'),
    numberOfDays: between(1, change.numberOfDays, MOST_DAYS, 'The number of days'),
    startedFollowingAt: checkedDay(change.startedFollowingAt),
    planningToStartAt: checkedDay(change.planningToStartAt),
    // Only templates can be public, not the plans that a household follows.
    isPublic: isTemplate ? (change.public ?? undefined) : undefined,
  };
  const accepted = acceptedFields('plans', plan.id, fields, context.changeTime);
  changeRow('plans', plan.id, {
    ...accepted,
    ...(accepted.numberOfDays && { daysBeforeCopies: null }),
  });
}

export function createTemplate(user: User, title: string, isDraft: boolean) {
  // The application was closed before it could delete them.
  run`DELETE FROM plans WHERE userId = ${user.id} AND draftedAt < ${daysAgo(1)}`;
  return addRow('plans', {
    userId: user.id,
    currentState: 'TEMPLATE',
    name: checkedTitle(title),
    draftedAt: isDraft ? new Date().toISOString() : null,
  });
}
