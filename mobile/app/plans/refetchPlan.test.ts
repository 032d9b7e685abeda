import { answerTo } from '../core/data/testing';
import { NEXT_PLAN_QUERY, PLAN_QUERY } from './catalog/plansCatalog';
import { refetchPlan } from './refetchPlan';
import { planWith } from './testing';

const followed = planWith({ id: '1', currentState: 'FOLLOWING' });
const next = planWith({ id: '2', currentState: 'NEXT' });
const past = planWith({ id: '3', currentState: 'PAST' });
const template = planWith({ id: '4', currentState: 'TEMPLATE', isTemplatePlan: true });

const readPlan = answerTo(PLAN_QUERY);
const readNextPlan = answerTo(NEXT_PLAN_QUERY);

beforeEach(() => jest.clearAllMocks());

test.each([
  ['no plan: the current one', undefined, [undefined], 0],
  ['the followed plan', followed, [undefined], 0],
  ['the next plan', next, [], 1],
  ['a template', template, ['4'], 0],
  ['a past plan: the current one', past, [undefined], 0],
] as const)('%s is read again', async (_, plan, idsRead, timesNextRead) => {
  await refetchPlan(plan);
  expect(readPlan.mock.calls.map(([sent]) => sent.id)).toEqual(idsRead);
  expect(readNextPlan).toHaveBeenCalledTimes(timesNextRead);
});
