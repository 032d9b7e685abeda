import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc.js';
import { checkMayPublish } from '../accounts/silencedAuthors.ts';
import { acceptedFields } from '../core/changes/changeTimes.ts';
import { addRow, changeRow, column, count, one, run } from '../core/database/database.ts';
import { daysAgo } from '../core/dates/daysAgo.ts';
import { DAY_MINUTES } from '../core/dates/durations.ts';
import { storedToday, today } from '../core/dates/localDate.ts';
import type { Context, User } from '../core/graphql/context.ts';
import type { Arguments } from '../core/graphql/contract.d.ts';
import { callerLimit } from '../core/limits/callerLimit.ts';
import type { Caller } from '../core/limits/callers.ts';
import { refuse } from '../core/refusals/errors.ts';
import { leaveToPeople } from '../shopping/wishes.ts';
import { dietNamed } from './diets.ts';
import { itemsOfPlan } from './itemsOfPlan.ts';
import { dayOfPlan, daysOf, isOver } from './planDays.ts';
import { MOST_DAYS } from './planItems.ts';
import { firstDayOfNext, isEmpty, peopleIn, planOfHousehold } from './plans.ts';
import type { Plan, PlanItem } from './tables.ts';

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
  if (count('FROM plans WHERE userId = ? AND isPublic', userId) >= MOST_PUBLIC) {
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
  run('DELETE FROM plans WHERE userId = ? AND draftedAt < ?', user.id, daysAgo(1));
  return addRow('plans', {
    userId: user.id,
    currentState: 'TEMPLATE',
    name: checkedTitle(title),
    draftedAt: isDraft ? new Date().toISOString() : null,
  });
}

/**
 * An empty plan takes over the other plan's number of days and people. It can't begin in the past.
 */
function prepareFor(user: User, { numberOfPeople, numberOfDays, diet }: Plan, to: Plan) {
  const daysBeforeCopies = to.daysBeforeCopies ?? to.numberOfDays;
  changeRow('plans', to.id, { numberOfPeople, numberOfDays, diet, daysBeforeCopies });
  const day = today(user);
  if (to.currentState === 'FOLLOWING' && (to.planningToStartAt ?? '') < day) {
    changeRow('plans', to.id, { startedFollowingAt: day, planningToStartAt: day });
  }
}

const lastDayOf = (items: PlanItem[]) => Math.max(...items.flatMap(daysOf), 0);

/**
 * Makes a plan that has items of its own long enough for others. Returns by how many days these
 * move: what is copied into a plan under way begins today.
 */
function makeRoomFor(user: User, items: PlanItem[], to: Plan) {
  const day = to.currentState === 'FOLLOWING' ? Math.max(0, dayOfPlan(to, today(user))) : 0;
  const lastDay = day + lastDayOf(items);
  const numberOfDays = Math.min(lastDay + 1, MOST_DAYS);
  if (numberOfDays > to.numberOfDays) {
    const daysBeforeCopies = to.daysBeforeCopies ?? to.numberOfDays;
    changeRow('plans', to.id, { numberOfDays, daysBeforeCopies });
  }
  return day;
}

/**
 * Call this when dishes have left a plan. It needs no longer the days that only copied ones had, and
 * what it has taken over from another plan ends with its last dish.
 */
export function withoutCopied(user: User, { id }: Plan) {
  const plan = one<Plan>('SELECT * FROM plans WHERE id = ? AND daysBeforeCopies NOT NULL', id);
  if (!plan?.daysBeforeCopies) return;
  const { daysBeforeCopies, copiedFromId } = plan;
  const items = itemsOfPlan(user, id);
  if (items.length === 0) {
    changeRow('plans', id, {
      numberOfDays: daysBeforeCopies,
      numberOfPeople: peopleIn(user.householdId),
      diet: null,
      copiedFromId: null,
      daysBeforeCopies: null,
    });
  } else if (!copiedFromId) {
    const needed = Math.min(lastDayOf(items) + 1, plan.numberOfDays);
    const isAsBefore = needed <= daysBeforeCopies;
    changeRow('plans', id, {
      numberOfDays: Math.max(daysBeforeCopies, needed),
      ...(isAsBefore && { daysBeforeCopies: null }),
    });
  }
}

/** Copies the planned items without their progress. Returns the new items. */
export function copyItems(user: User, from: Plan, to: Plan) {
  const before = new Set(itemsOfPlan(user, to.id).map(({ id }) => id));
  const items = itemsOfPlan(user, from.id);
  if (before.size === 0 && to.householdId) prepareFor(user, from, to);
  const daysLater = before.size > 0 && to.householdId ? makeRoomFor(user, items, to) : 0;
  run(
    `INSERT INTO planItems (planId, recipeId, productId, note, planCategoryId, quantity, scaleFactor,
       scheduledDays, updatedAt)
     SELECT ?, recipeId, productId, note, planCategoryId, quantity, scaleFactor,
       (SELECT json_group_array(value + ?2) FROM json_each(scheduledDays) WHERE value + ?2 < ${MOST_DAYS}),
       ?
     FROM planItems WHERE id IN ? ORDER BY id`,
    to.id,
    daysLater,
    new Date().toISOString(),
    items.map(({ id }) => id),
  );
  // A plan that had items of its own is still the household's.
  if (before.size === 0) changeRow('plans', to.id, { copiedFromId: from.id });
  const isOwn = from.householdId === user.householdId || from.userId === user.id;
  changeRow('plans', to.id, { draftedAt: null });
  if (to.currentState === 'TEMPLATE' && isOwn) {
    changeRow('plans', from.id, { copiedToTemplateId: to.id });
  }
  return itemsOfPlan(user, to.id).filter(({ id }) => !before.has(id));
}

function endPlan(user: User, { id, syncToSl }: Plan) {
  // Otherwise, its food leaves the list with the plan.
  if (!syncToSl) leaveToPeople(column('SELECT id FROM planItems WHERE planId = ?', id));
  changeRow('plans', id, {
    currentState: 'PAST',
    // What a phone sends late isn't bought any more.
    syncToSl: false,
    completedAt: storedToday(user),
  });
}

/** What was planned for no day can still be cooked when the plan is over. Returns these items. */
const keepUndated = (from: Plan, to: Plan) =>
  column<number>(
    `UPDATE planItems SET planId = ?
     WHERE planId = ? AND scheduledDays = '[]' AND status <> 'CONSUMED' RETURNING id`,
    to.id,
    from.id,
  );

/**
 * Ends the plan if its last day has passed, and returns the one that the household follows instead.
 * Otherwise, a week that is copied into it would be planned for days that are over.
 */
export function followAnewIfOver(user: User, plan: Plan) {
  if (plan.currentState !== 'FOLLOWING' || isEmpty(user, plan) || !isOver(user, plan)) return plan;
  endPlan(user, plan);
  const followed = planOfHousehold(user, 'FOLLOWING');
  changeRow('plans', followed.id, { syncToSl: plan.syncToSl });
  keepUndated(plan, followed);
  return planOfHousehold(user, 'FOLLOWING');
}

/**
 * Ends the current plan, which it returns, starts the next one, and creates a new one to prepare.
 * `kept` are the items that the next plan takes over.
 */
export function startNext(user: User) {
  const current = planOfHousehold(user, 'FOLLOWING');
  const next = planOfHousehold(user, 'NEXT');
  const planningToStartAt = next.planningToStartAt ?? firstDayOfNext(user);
  const isCurrentOver = isOver(user, current);
  endPlan(user, current);
  changeRow('plans', next.id, {
    currentState: 'FOLLOWING',
    startedFollowingAt: today(user),
    planningToStartAt,
  });
  planOfHousehold(user, 'NEXT');
  return { ended: current, kept: isCurrentOver ? keepUndated(current, next) : [] };
}
