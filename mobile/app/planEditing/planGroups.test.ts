import { LAYOUT } from '../plans/planState';
import { groupItemsCalendar, groupItemsCategory } from './planGroups';

const dinner = { id: '1', name: 'Dinner', position: 2, isDefault: true };
const lunch = { id: '2', name: 'Lunch', position: 1, isDefault: true };
const snacks = { id: '3', name: 'Snacks', position: 3, isDefault: false };
const planCategories = [dinner, lunch, snacks].map(node => ({ node }));

const item = (
  id: string,
  planCategory?: typeof dinner,
  scheduledDays?: number[],
  status = 'PLANNING',
) => ({ node: { id, planCategory, scheduledDays, status } });

const plan = (edges: ReturnType<typeof item>[], more: object = {}) => ({
  currentState: 'FOLLOWING',
  planningToStartAt: '2024-03-30',
  startedFollowingAt: '2024-04-02',
  numberOfDays: 3,
  planitemSet: { edges },
  ...more,
});

const shown = (sections: ReturnType<typeof groupItemsCalendar<ReturnType<typeof item>>>) =>
  Object.fromEntries(sections.map(({ key, items }) => [key, items.map(({ node }) => node.id)]));

const edges = [
  item('eaten', dinner, [0], 'CONSUMED'),
  item('lunch', lunch, [0, 2]),
  item('bought', dinner, [0], 'IN_PANTRY'),
  item('planned', dinner, [0]),
  item('later', snacks, [9, 1]),
  item('whenever', snacks),
  item('uncategorized', undefined, [0]),
];

test('all days are listed in order, even empty ones, each with its categories', () => {
  const days = groupItemsCalendar({ plan: plan(edges), layout: LAYOUT.CALENDAR, planCategories });
  expect(shown(days)).toEqual({
    '2024-03-30': ['planned', 'bought', 'eaten', 'lunch'],
    '2024-03-31': ['later'],
    '2024-04-01': ['lunch'],
    Unscheduled: ['later', 'whenever'],
  });
  expect(days.map(({ name }) => name)).toEqual(['Saturday', 'Sunday', 'Monday', 'Unscheduled']);
});

test('the days of a template are numbered, and there are seven by default', () => {
  const template = { isTemplatePlan: true, planningToStartAt: null, startedFollowingAt: null };
  const days = groupItemsCalendar({
    plan: plan([item('lunch', lunch, [6])], { ...template, numberOfDays: 0 }),
    layout: LAYOUT.CALENDAR,
    planCategories,
    noDates: true,
  });
  expect(days.map(({ name }) => name)).toEqual([1, 2, 3, 4, 5, 6, 7].map(day => `Day ${day}`));
  expect(days[6].items).toHaveLength(1);
});

test('categories are in their order, and items without one come last', () => {
  const byCategory = { Lunch: ['lunch'], Dinner: ['planned', 'bought', 'eaten'] };
  const grouping = { plan: plan(edges), layout: LAYOUT.CATEGORY, planCategories };
  const sections = groupItemsCategory(grouping);
  expect(shown(sections)).toEqual({
    ...byCategory,
    Snacks: ['later', 'whenever'],
    Uncategorized: ['uncategorized'],
  });
  expect(sections.at(-1)?.id).toBeUndefined();

  // Without a first day, the items can't be grouped by day.
  const undated = { planningToStartAt: null, startedFollowingAt: null };
  const calendar = { ...grouping, plan: plan(edges, undated), layout: LAYOUT.CALENDAR };
  expect(groupItemsCalendar(calendar)).toEqual(sections);
});

test('empty categories are only shown in the next plan', () => {
  const namesOf = (currentState: string) =>
    groupItemsCategory({
      plan: plan([item('snack', snacks)], { currentState }),
      layout: LAYOUT.CATEGORY,
      planCategories,
    }).map(({ name }) => name);
  expect(namesOf('NEXT')).toEqual(['Lunch', 'Dinner', 'Snacks']);
  expect(namesOf('FOLLOWING')).toEqual(['Snacks']);
});
