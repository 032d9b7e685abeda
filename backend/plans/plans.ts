import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc.js';
import { addRow, all, one, run } from '../core/database/database.ts';
import { isSignatureOf, signatureOf } from '../core/database/secret.ts';
import { today } from '../core/dates/localDate.ts';
import type { User } from '../core/graphql/context.ts';
import { notFound, refuse } from '../core/refusals/errors.ts';
import { openProducts } from '../products/productAccess.ts';
import { readableRecipeIds } from '../recipes/recipeAccess.ts';
import { ANSWERS } from '../schema/answers.ts';
import type { Plan, PlanItem } from './tables.ts';

dayjs.extend(utc);

const IN_HOUSEHOLD = 'userId IN (SELECT id FROM users WHERE householdId = ?)';

const theOne = (householdId: number, state: 'FOLLOWING' | 'NEXT') =>
  one<Plan>('SELECT * FROM plans WHERE householdId = ? AND currentState = ?', householdId, state);

/** A household always has a plan to follow and one to prepare, even if they are empty. */
export function planOfHousehold(user: User, state: 'FOLLOWING' | 'NEXT'): Plan {
  const { householdId } = user;
  const known = theOne(householdId, state);
  if (known) return known;
  const people = one<{ adultCount: number | null; childCount: number | null }>(
    'SELECT adultCount, childCount FROM households WHERE id = ?',
    householdId,
  );
  addRow('plans', {
    householdId,
    userId: user.id,
    currentState: state,
    numberOfPeople: Math.max(1, (people?.adultCount ?? 0) + (people?.childCount ?? 0)),
    startedFollowingAt: state === 'FOLLOWING' ? today(user) : null,
    planningToStartAt: state === 'FOLLOWING' ? today(user) : null,
  });
  return theOne(householdId, state) as Plan;
}

/** A plan can be started some days before or after the first day for which it is made. */
export const firstDayOf = ({ planningToStartAt, startedFollowingAt }: Plan) =>
  planningToStartAt ?? startedFollowingAt;

/**
 * Returns the first day of the next plan, unless the household has chosen one: it follows the current
 * plan. If there is nothing to finish, it can begin today.
 */
export function firstDayOfNext(user: User) {
  const current = planOfHousehold(user, 'FOLLOWING');
  const start = firstDayOf(current);
  const day = today(user);
  if (!start || itemsOfPlan(user, current.id).length === 0) return day;
  const dayAfter = dayjs.utc(start).add(current.numberOfDays, 'day').format('YYYY-MM-DD');
  const isOver = dayAfter < day;
  return isOver ? day : dayAfter;
}

/**
 * Selects the plans that a user may see: those of their household, public templates, and those that were
 * shared with them.
 */
const VISIBLE = `(householdId = ? OR (currentState = 'TEMPLATE' AND (isPublic OR ${IN_HOUSEHOLD}
  OR id IN (SELECT planId FROM sharedPlans WHERE userId = ?))))`;

const viewer = ({ id, householdId }: User) => [householdId, householdId, id];

/** Returns the plan if the user may see it. */
export const planFor = (user: User, id: unknown) =>
  one<Plan>(`SELECT * FROM plans WHERE id = ? AND ${VISIBLE}`, Number(id), ...viewer(user));

/** Returns whether the user may see a plan of this author. */
export const hasPlanBy = (user: User, author: Pick<User, 'id'>) =>
  one(`SELECT 1 FROM plans WHERE userId = ? AND ${VISIBLE}`, author.id, ...viewer(user)) !==
  undefined;

const SHARED = 'shared plan';

/** Returns what a link needs to open the plan for others. Nobody can guess the key of a private one. */
export const shareTarget = ({ id, isPublic }: Plan) => ({
  link_type: 'template_plan' as const,
  plan_id: String(id),
  ...(!isPublic && { key: signatureOf(SHARED, String(id)) }),
});

/** Remembers that somebody has sent the user a link to this plan. Its private recipes stay private. */
export function acceptSharedPlan(user: User, id: string, key: string) {
  if (!isSignatureOf(key, SHARED, String(Number(id)))) return notFound('Plan');
  run(
    `INSERT OR IGNORE INTO sharedPlans (userId, planId)
     SELECT ?, id FROM plans WHERE id = ? AND currentState = 'TEMPLATE'`,
    user.id,
    Number(id),
  );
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

/** A housemate may have started the next plan meanwhile. What is put into the old one would be lost. */
export function refuseEnded({ currentState }: Plan, advice: string) {
  if (currentState === 'PAST') refuse(`This plan has ended. ${advice}`);
}

/**
 * Leaves out recipes and products that the user may not see: another household's private recipe in a
 * public template, or one of a household that the user has left.
 */
export function visibleItems(user: Pick<User, 'householdId'>, items: PlanItem[]) {
  const recipes = readableRecipeIds(
    user,
    items.map(({ recipeId }) => recipeId),
  );
  const products = new Set(
    openProducts(
      user,
      items.flatMap(({ productId }) => productId ?? []),
    ).map(({ id }) => id),
  );
  return items.filter(
    ({ recipeId, productId }) =>
      (!recipeId || recipes.has(recipeId)) && (!productId || products.has(productId)),
  );
}

export const itemsOfPlan = (user: Pick<User, 'householdId'>, planId: number) =>
  visibleItems(user, all<PlanItem>('SELECT * FROM planItems WHERE planId = ? ORDER BY id', planId));

export const daysOf = ({ scheduledDays }: PlanItem) => JSON.parse(scheduledDays) as number[];
