import { toDayKey } from '../core/utils/dayKeys';
import type { Maybe } from '../core/utils/maybe';
import { type DatedPlan, getPlanStart } from '../plans/planDates';
import { LAYOUT, type PlanLayout } from '../plans/planState';
import { DEFAULT_PLAN_DAYS, PlanItemStatus } from '../plans/planValues';

type Category = {
  id: string;
  name: string;
  position?: Maybe<number>;
  /** Shown in the next plan even while it is empty. */
  isDefault?: Maybe<boolean>;
};

type GroupedItem = {
  node: {
    status?: Maybe<string>;
    /** The indexes of the planned days; 0 is the plan's first day. */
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
  /** Numbers the days instead of showing dates, as in a template. */
  noDates?: boolean;
};

export type PlanSection<Item> = {
  key: string;
  name: string;
  /** The id of the plan category, if the section is one. */
  id?: string;
  items: readonly Item[];
};

const UNCATEGORIZED = { id: undefined, name: 'Uncategorized', position: 9999 };
export const UNSCHEDULED = 'Unscheduled';

const STATUS_ORDER: string[] = [PlanItemStatus.PLANNING, PlanItemStatus.IN_PANTRY];

/** Sorts items that are still to buy first, and eaten ones last. */
function getItemStatusOrder({ node }: GroupedItem) {
  const order = STATUS_ORDER.indexOf(node.status ?? '');
  return order < 0 ? STATUS_ORDER.length : order;
}

const byStatus = (one: GroupedItem, other: GroupedItem) =>
  getItemStatusOrder(one) - getItemStatusOrder(other);

/** Groups the plan's items by category, in the order of the categories. */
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

const getItemCategory = (
  { node }: GroupedItem,
  planCategories: Grouping<GroupedItem>['planCategories'],
) => planCategories.find(category => category.node.id === node.planCategory?.id);

/**
 * Sorts the items of one day by category, in the order in which the categories first appear, and
 * then by status.
 */
function sortItemsByCalendarSubcategory<Item extends GroupedItem>(
  items: readonly Item[],
  planCategories: Grouping<Item>['planCategories'],
): Item[] {
  const known = items.filter(item => getItemCategory(item, planCategories));
  const groups = Map.groupBy(known, ({ node }) => node.planCategory?.id);
  return [...groups.values()].flatMap(group => group.toSorted(byStatus));
}

/**
 * Groups the plan's items by day, including days without items. An item for two days appears in
 * both.
 */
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
