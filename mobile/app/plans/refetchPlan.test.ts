import { answerTo } from '../core/graphql/testing';
import { startFlow } from '../core/store/testing';
import { NEXT_PLAN_QUERY, PLAN_QUERY } from './catalog/plansCatalog';
import { getPlanState, viewingPlan } from './planState';
import { getPlanQuery, refetchPlan } from './refetchPlan';
import { planWith } from './testing';

const followed = planWith({ id: '1', currentState: 'FOLLOWING' });
const next = planWith({ id: '2', currentState: 'NEXT' });
const past = planWith({ id: '3', currentState: 'PAST' });
const template = planWith({ id: '4', currentState: 'TEMPLATE', isTemplatePlan: true });

const readPlan = answerTo(PLAN_QUERY);
const readNextPlan = answerTo(NEXT_PLAN_QUERY);

beforeEach(() => jest.clearAllMocks());

test.each([
  ['no plan', [], PLAN_QUERY, undefined, undefined],
  ['the followed plan', [followed], PLAN_QUERY, undefined, undefined],
  ['the next plan', [next], NEXT_PLAN_QUERY, undefined, undefined],
  ['a template', [template], PLAN_QUERY, '4', '4'],
  ['an id beside a plan', [next, '9'], PLAN_QUERY, '9', '9'],
  ['a past plan', [past], PLAN_QUERY, '3', undefined],
] as const)('%s is read again', async (_, [plan, id], query, itsId, refetchedId) => {
  const { variables, ...read } = getPlanQuery(plan, id);
  expect([read.query, variables?.id]).toEqual([query, itsId]);

  await refetchPlan(plan, id);
  const isNext = query === NEXT_PLAN_QUERY;
  expect(readPlan.mock.calls.map(([sent]) => sent.id)).toEqual(isNext ? [] : [refetchedId]);
  expect(readNextPlan).toHaveBeenCalledTimes(isNext ? 1 : 0);
});

test('the plan on the screen is read again, and no other plan replaces it', async () => {
  const store = startFlow(function* () {});
  store.dispatch(viewingPlan(followed));
  readPlan.mockResolvedValueOnce({ plan: { ...followed, dynamicLink: 'new' } });
  await refetchPlan(followed);
  expect(getPlanState(store.getState()).viewingPlan).toMatchObject({ dynamicLink: 'new' });

  readNextPlan.mockResolvedValueOnce({ nextPlan: next });
  await refetchPlan(next);
  expect(getPlanState(store.getState()).viewingPlan?.id).toBe('1');
});
