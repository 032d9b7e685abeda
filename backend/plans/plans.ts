import { addRow, bestEffortWrite, changeRow, one, run } from '../core/database/database.ts';
import { isSignatureOf, signatureOf } from '../core/database/secret.ts';
import { sql } from '../core/database/sql.ts';
import { today } from '../core/dates/localDate.ts';
import type { User } from '../core/graphql/context.ts';
import { notFound, refuse } from '../core/refusals/errors.ts';
import { ANSWERS } from '../schema/answers.ts';
import { itemsOfPlan } from './itemsOfPlan.ts';
import { dayAfterLast, daysOf, isOver } from './planDays.ts';
import type { Plan, PlanItem } from './tables.ts';

const theOne = (householdId: number, state: 'FOLLOWING' | 'NEXT') =>
  one<Plan>`SELECT * FROM plans WHERE householdId = ${householdId} AND currentState = ${state}`;

export const isEmpty = (user: User, { id }: Plan) => itemsOfPlan(user, id).length === 0;

/** The next plan has no day of its own, because it begins after the current one. */
const firstDays = (user: User, state: 'FOLLOWING' | 'NEXT') => {
  const day = state === 'FOLLOWING' ? today(user) : null;
  return { startedFollowingAt: day, planningToStartAt: day };
};

/** Returns for how many people a household's plans are made, unless somebody chooses otherwise. */
export function peopleIn(householdId: number) {
  const people = one<{ adultCount: number | null; childCount: number | null }>`
    SELECT adultCount, childCount FROM households WHERE id = ${householdId}`;
  return Math.max(1, (people?.adultCount ?? 0) + (people?.childCount ?? 0));
}

const createPlan = (user: User, state: 'FOLLOWING' | 'NEXT') =>
  addRow('plans', {
    householdId: user.householdId,
    userId: user.id,
    currentState: state,
    numberOfPeople: peopleIn(user.householdId),
    ...firstDays(user, state),
  });

/** Nobody plans a meal for last week. A plan that was followed stays until the next one begins. */
const beginsAnew = (user: User, plan: Plan) =>
  isOver(user, plan) && (plan.currentState === 'NEXT' || isEmpty(user, plan));

/** A household always has a plan to follow and one to prepare, even if they are empty. */
export function planOfHousehold(user: User, state: 'FOLLOWING' | 'NEXT'): Plan {
  const known = theOne(user.householdId, state);
  if (known && !beginsAnew(user, known)) return known;
  if (known) bestEffortWrite(() => changeRow('plans', known.id, firstDays(user, state)));
  else createPlan(user, state);
  return theOne(user.householdId, state) as Plan;
}

/**
 * Returns the first day of the next plan, unless the household has chosen one: it follows the
 * current plan. If there is nothing to finish, it can begin today.
 */
export function firstDayOfNext(user: User) {
  const current = planOfHousehold(user, 'FOLLOWING');
  return isEmpty(user, current) || isOver(user, current) ? today(user) : dayAfterLast(current);
}

/**
 * Called when planned dishes got days. From then on, the next plan no longer moves with the current
 * one, because people have chosen these days by their dates.
 */
export function keepFirstDay(user: User, plan: Plan, items: PlanItem[]) {
  if (plan.currentState !== 'NEXT' || plan.planningToStartAt) return;
  if (!items.some(item => daysOf(item).length > 0)) return;
  changeRow('plans', plan.id, { planningToStartAt: firstDayOfNext(user) });
}

const IS_CHOSEN = sql`EXISTS (
  SELECT 1 FROM changeTimes
  WHERE tableName = 'plans' AND recordId = plans.id AND field = 'planningToStartAt')`;

/** Takes back `keepFirstDay` when no dish of the plan has a day any more. */
export function releaseFirstDay(user: User, { id, currentState }: Plan) {
  if (currentState !== 'NEXT') return;
  if (itemsOfPlan(user, id).some(item => daysOf(item).length > 0)) return;
  run`UPDATE plans SET planningToStartAt = NULL WHERE id = ${id} AND NOT ${IS_CHOSEN}`;
}

/**
 * Selects the plans that a user may see: those of their household, public templates, and those that
 * were shared with them.
 */
const visibleTo = ({ id, householdId }: User) => sql`(
  householdId = ${householdId} OR (currentState = 'TEMPLATE' AND (
    isPublic OR userId IN (SELECT id FROM users WHERE householdId = ${householdId})
    OR id IN (SELECT planId FROM sharedPlans WHERE userId = ${id}))))`;

/** Returns the plan if the user may see it. */
export const planFor = (user: User, id: unknown) =>
  one<Plan>`SELECT * FROM plans WHERE id = ${Number(id)} AND ${visibleTo(user)}`;

/** Returns whether the user may see a plan of this author. */
export const hasPlanBy = (user: User, author: Pick<User, 'id'>) =>
  one`SELECT 1 FROM plans WHERE userId = ${author.id} AND ${visibleTo(user)}` !== undefined;

const SHARED = 'shared plan';

/**
 * Returns what a link needs to open the plan for others. Nobody can guess the key of a private one.
 */
export const shareTarget = ({ id, isPublic }: Plan) => ({
  link_type: 'template_plan' as const,
  plan_id: String(id),
  ...(!isPublic && { key: signatureOf(SHARED, String(id)) }),
});

/**
 * Remembers that somebody has sent the user a link to this plan. Its private recipes stay private.
 */
export function acceptSharedPlan(user: User, id: string, key: string) {
  if (!isSignatureOf(key, SHARED, String(Number(id)))) return notFound('Plan');
  run`
    INSERT OR IGNORE INTO sharedPlans (userId, planId)
    SELECT ${user.id}, id FROM plans WHERE id = ${Number(id)} AND currentState = 'TEMPLATE'`;
  return readablePlan(user, id);
}

export const readablePlan = (user: User, id: unknown): Plan =>
  planFor(user, id) ?? refuse(ANSWERS.unknownPlan, 'NOT_FOUND');

/**
 * Returns the household's plan or the user's own template, or the current plan if there is no id.
 */
export function ownPlan(user: User, id?: unknown): Plan {
  if (id == null) return planOfHousehold(user, 'FOLLOWING');
  const plan = readablePlan(user, id);
  const isOwn = plan.householdId === user.householdId || plan.userId === user.id;
  return isOwn ? plan : refuse('Only the person who made this plan can change it');
}

/**
 * A housemate may have started the next plan meanwhile. What is put into the old one would be lost.
 */
export function refuseEnded({ currentState }: Plan, advice: string) {
  if (currentState === 'PAST') refuse(`${ANSWERS.planEnded} ${advice}`, 'NOT_FOUND');
}
