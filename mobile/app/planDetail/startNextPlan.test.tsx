import { act, screen } from '@testing-library/react-native';
import type { ComponentType, ReactElement } from 'react';
import { renderWithStore, SheetHost } from '../components/testing';
import { client } from '../core/data/client';
import { answerTo } from '../core/data/testing';
import { openSheet } from '../core/sheets';
import { appStore } from '../core/store/appStore';
import { topModal } from '../core/store/slices/modal';
import { settled } from '../core/store/testing';
import { START_NEXT_PLAN_MUTATION } from '../plans/catalog/planMutations';
import { NEXT_PLAN_QUERY, PLAN_QUERY } from '../plans/catalog/plansCatalog';
import { planWith } from '../plans/testing';
import { startNextPlan } from './startNextPlan';

afterEach(() => jest.useRealTimers());

test.each([
  ['2027-03-29', true],
  ['2027-03-30', false],
  ['2027-03-31', false],
  ['2027-04-01', true],
])('in the evening of March 30th, a plan for %s asks for its start date: %s', (day, isAsked) => {
  jest.useFakeTimers({ now: new Date(2027, 2, 30, 18) });
  startNextPlan(planWith({ planningToStartAt: day }));
  const { displayName } = (topModal(appStore.getState()) as ReactElement).type as ComponentType;
  expect(displayName === 'UpdateStartDateModal').toBe(isAsked);
});

test('the menu closes if the plan starts without a question', async () => {
  answerTo(PLAN_QUERY);
  answerTo(NEXT_PLAN_QUERY);
  answerTo(START_NEXT_PLAN_MUTATION, { startNextPlan: { success: true } });
  openSheet('Plan options');
  startNextPlan(planWith({ syncToSl: true }));
  await settled();
  expect(topModal(appStore.getState())).toBeFalsy();
});

test('a press before the next plan has loaded starts it as soon as it is known', async () => {
  await client.clearStore();
  const { promise: isRead, resolve: read } = Promise.withResolvers<void>();
  answerTo(NEXT_PLAN_QUERY).mockImplementation(async () => {
    await isRead;
    return { nextPlan: planWith({ id: '10' }) };
  });
  await renderWithStore(<SheetHost />);
  await act(async () => startNextPlan());
  screen.getByText('PREPARING PLAN');
  await act(async () => read());
  await screen.findByText('Sync to Shopping List?');
});
