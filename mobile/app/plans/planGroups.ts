import type { Maybe } from '../core/utils/maybe';
import { type DatedPlan, getPlanStart, toDayKey } from './planDates';
import { LAYOUT, type PlanLayout } from './planState';
import { DEFAULT_PLAN_DAYS, PlanItemStatus } from './planValues';

type Category = {
  id: string;
  name: string;
  position?: Maybe<number>;
  /** A next plan shows it also when it is empty. */
  isDefault?: Maybe<boolean>;
};

type GroupedItem = {
  node: {
    status?: Maybe<string>;
    /** Counted from the plan's first day, which is 0. */
    scheduledDays?: Maybe<readonly number[]>;
    planCategory?: Maybe<Category>;
  };
};

type GroupedPlan<Item> = DatedPlan & {
  currentState?: Maybe<string>;
  isTemplatePlan?: Maybe<boolean>;
  numberOfDays?: Maybe<number>;
  planitemSet: { edges: readonly Item[] };
};

type Grouping<Item> = {
  plan: GroupedPlan<Item>;
  layout: PlanLayout;
  planCategories: readonly { node: Category }[];
  /** Days are numbered, as in a template. */
  noDates?: boolean;
};

export type PlanSection<Item> = {
  key: string;
  name: string;
  /** Of the plan category that the section stands for. */
  id?: string;
  items: readonly Item[];
};

const UNCATEGORIZED = { id: undefined, name: 'Uncategorized', position: 9999 };
const UNSCHEDULED = 'Unscheduled';

const STATUS_ORDER: string[] = [PlanItemStatus.PLANNING, PlanItemStatus.IN_PANTRY];

/** What is still to buy comes first, what was eaten last. */
export function getItemStatusOrder({ node }: GroupedItem) {
  const order = STATUS_ORDER.indexOf(node.status ?? '');
  return order < 0 ? STATUS_ORDER.length : order;
}

const byStatus = (one: GroupedItem, other: GroupedItem) =>
  getItemStatusOrder(one) - getItemStatusOrder(other);

/** The plan's items by category, in the order of the categories. */
export function groupItemsCategory<Item extends GroupedItem>({
  plan,
  layout,
  planCategories,
}: Grouping<Item>): PlanSection<Item>[] {
  const groups = Map.groupBy(plan.planitemSet.edges, ({ node }) => node.planCategory?.id);
  const sections = [...groups.values()].map(items => ({
    ...(items[0].node.planCategory ?? UNCATEGORIZED),
    items,
  }));
  const showsEmpty = plan.currentState === 'NEXT' && layout === LAYOUT.CATEGORY;
  const empty = planCategories.flatMap(({ node }) =>
    showsEmpty && node.isDefault && !sections.some(({ name }) => name === node.name)
      ? { ...node, items: [] }
      : [],
  );
  return [...empty, ...sections]
    .sort((one, other) => (one.position ?? 0) - (other.position ?? 0))
    .map(({ id, name, items }) => ({ key: name, id, name, items: items.toSorted(byStatus) }));
}

export const getItemCategory = (
  { node }: GroupedItem,
  planCategories: Grouping<GroupedItem>['planCategories'],
) => planCategories.find(category => category.node.id === node.planCategory?.id);

/** The items of one day: category by category as they first appear, each in the order of status. */
export function sortItemsByCalendarSubcategory<Item extends GroupedItem>(
  items: readonly Item[],
  planCategories: Grouping<Item>['planCategories'],
): Item[] {
  const known = items.filter(item => getItemCategory(item, planCategories));
  const groups = Map.groupBy(known, ({ node }) => node.planCategory?.id);
  return [...groups.values()].flatMap(group => group.toSorted(byStatus));
}

/** The plan's items by day, also the days without any. An item of two days stands under both. */
export function groupItemsCalendar<Item extends GroupedItem>(
  grouping: Grouping<Item>,
): PlanSection<Item>[] {
  const { plan, planCategories, noDates } = grouping;
  const start = getPlanStart(plan);
  if (!start && !plan.isTemplatePlan) return groupItemsCategory(grouping);

  const { edges } = plan.planitemSet;
  const numberOfDays = plan.numberOfDays || DEFAULT_PLAN_DAYS;
  const inOrder = (items: readonly Item[]) => sortItemsByCalendarSubcategory(items, planCategories);

  const days = Array.from({ length: numberOfDays }, (_, day) => {
    const items = inOrder(edges.filter(({ node }) => node.scheduledDays?.includes(day)));
    if (noDates || !start) return { key: `${day}`, name: `Day ${day + 1}`, items };
    const date = start.add(day, 'day');
    return { key: toDayKey(date), name: date.format('dddd'), items };
  });
  const unscheduled = edges.filter(({ node }) => {
    const [firstDay = numberOfDays] = node.scheduledDays ?? [];
    return firstDay >= numberOfDays;
  });
  if (unscheduled.length === 0) return days;
  return [...days, { key: UNSCHEDULED, name: UNSCHEDULED, items: inOrder(unscheduled) }];
}
