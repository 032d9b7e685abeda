import { FlashList, type FlashListRef } from '@shopify/flash-list';
import {
  type ReactElement,
  useCallback,
  useDeferredValue,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { useToday } from '../../components/hooks/useToday';
import { setPlanListRef, setPlanListYOffset } from '../../components/lists/ListScrollRegistry';
import { keepPlaces, useKeptPlace } from '../../components/lists/useKeptPlace';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { onceBack } from '../../core/navigation/onceBack';
import { appStore } from '../../core/store/appStore';
import { TEXTS } from '../../core/theme/texts';
import type { PlanItemEdge, PlanItemNode, PlanNode } from '../../plans/catalog/planFields';
import type { PlanCategoryEdge } from '../../plans/catalog/plansCatalog';
import { usePlanCategories } from '../../plans/catalog/usePlans';
import { getPlanState, LAYOUT, startPlanning, stopPlanning } from '../../plans/planState';
import type { ViewingPlan } from '../../plans/planValues';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import { textScale } from '../../platform/screen/textScale';
import { onOpenEditModal } from '../onOpenEditModal';
import { openPlannedFood } from '../openPlannedFood';
import { groupItemsCalendar, groupItemsCategory } from '../planGroups';
import { PLAN_MODES } from '../planModes';
import { type PlanRow, toColumns, toRows } from '../planRows';
import { PlanCategoryItem } from './PlanCategoryItem';
import { PlanSectionHeader } from './PlanSectionHeader';

const NARROWEST_COLUMN = 120 * textScale;
const SPACE_ABOVE_TODAY = 12;
/**
 * A list that begins further down only estimates the heights of the days above. They are rendered
 * soon after, so that they don't move when the user scrolls up.
 */
const HEIGHT_OF_A_WEEK = 3000;

let hasShownToday = false;

/** Another tab closes the list of a plan. */
const placeOf = keepPlaces();

type Props = {
  plan: PlanNode;
  viewingPlan: ViewingPlan;
  /** Opens a sheet that can add something to any category. */
  onAllCategories?: () => void;
  onRefresh: () => unknown;
  above?: ReactElement;
  below?: ReactElement;
};

const NO_CATEGORIES: readonly PlanCategoryEdge[] = [];

function useSections(plan: PlanNode, noDates?: boolean) {
  const { layout } = useSelector(getPlanState);
  const planCategories = usePlanCategories().data?.planCategories.edges ?? NO_CATEGORIES;
  const isCalendar = layout === LAYOUT.CALENDAR;
  const sections = useMemo(() => {
    if (planCategories.length === 0) return [];
    const group = isCalendar ? groupItemsCalendar : groupItemsCategory;
    return group({ plan, layout, planCategories, noDates });
  }, [plan, layout, isCalendar, planCategories, noDates]);
  return { sections, isCalendar };
}

function openCategory(id: string, name: string) {
  track('OPEN_ADD_TO_PLAN_CATEGORY', { category_name: name });
  NavigationService.navigate('PlanCategoryCollectionListContainer', {
    planCategoryId: id,
    planCategoryName: name,
    hideTabNav: true,
  });
}

function openItem(item: PlanItemNode) {
  // Until the user returns to the plan, other recipes and products are added to the same category.
  const { planCategory } = item;
  if (planCategory) {
    appStore.dispatch(startPlanning({ currentCategory: planCategory }));
    onceBack(() => appStore.dispatch(stopPlanning()));
  }
  openPlannedFood(item);
}

const keyOf = ({ key }: PlanRow) => key;
const typeOf = ({ type }: PlanRow) => type;

/**
 * When the application shows the current plan for the first time, it begins at today.
 * Later, it begins where the user has left it. A plan on its first day, which is in sight
 * at the top, begins there.
 */
function useTodayFirst(
  rows: readonly PlanRow[],
  today: string,
  isCurrent: boolean,
  left: ReturnType<typeof useKeptPlace>,
) {
  const [isFirst] = useState(isCurrent && !hasShownToday);
  const index = rows.findIndex(({ key }) => key === today);
  if (left) return { ...left, drawDistance: HEIGHT_OF_A_WEEK };
  if (!isFirst || index < 1) return { maintainVisibleContentPosition: { disabled: true } };
  return {
    drawDistance: HEIGHT_OF_A_WEEK,
    initialScrollIndex: index,
    initialScrollIndexParams: { viewOffset: -SPACE_ABOVE_TODAY },
    onLoad: () => {
      hasShownToday = true;
    },
  };
}

type RowOptions = Pick<Props, 'onAllCategories'> & {
  isCalendar: boolean;
  today: string;
  canAdd?: boolean;
  onPress: (item: PlanItemEdge) => void;
};

/** Returns the same function until an option changes, so that the rows don't render again. */
function useRowRenderer({ isCalendar, today, canAdd, onAllCategories, onPress }: RowOptions) {
  const renderRow = useCallback(
    (row: PlanRow, isColumn?: boolean) => {
      switch (row.type) {
        case 'section': {
          const { section } = row;
          // "Uncategorized" has no screen from which something can be added.
          const { id, name } = section;
          const add = isCalendar || !id ? onAllCategories : () => openCategory(id, name);
          return (
            <PlanSectionHeader
              isColumn={isColumn}
              isToday={section.key === today}
              onAdd={canAdd ? add : undefined}
              section={section}
            />
          );
        }
        case 'category':
          return <Text style={[styles.category, isColumn && styles.inColumn]}>{row.name}</Text>;
        case 'item':
          return <PlanCategoryItem isTile={isColumn} item={row.item} onPress={onPress} />;
        case 'columns':
          return (
            <View style={styles.columns}>
              {row.sections.map((section, place) => (
                <View key={section?.key ?? `gap ${place}`} style={styles.column}>
                  {section &&
                    toRows([section], isCalendar).map(inner => (
                      <View key={inner.key}>{renderRow(inner, true)}</View>
                    ))}
                </View>
              ))}
            </View>
          );
      }
    },
    [canAdd, isCalendar, onAllCategories, onPress, today],
  );
  return renderRow;
}

/** Lists a plan's items by day or by category. In a wide window, the sections are side by side. */
export function PlanItemsList({
  plan,
  viewingPlan,
  onAllCategories,
  onRefresh,
  above,
  below,
}: Props) {
  const { canEdit, canAdd, noDates } = PLAN_MODES[viewingPlan];
  // Only this list scrolls to its top when the PLAN tab is pressed.
  const isMainList = viewingPlan === 'CURRENT' || viewingPlan === 'NEXT';
  const { isWideScreen, currentScreenWidth } = useScreenWidth();
  const { sections, isCalendar } = useSections(plan, noDates);
  const columns = isWideScreen && Math.floor(currentScreenWidth / NARROWEST_COLUMN);
  const rows = useMemo(
    () => (columns ? toColumns(sections, columns) : toRows(sections, isCalendar)),
    [sections, columns, isCalendar],
  );
  const today = useToday();
  const list = useRef<FlashListRef<PlanRow>>(null);
  const left = useKeptPlace(list, rows.length, isMainList ? placeOf(plan.id) : undefined);
  const beginning = useTodayFirst(rows, today, viewingPlan === 'CURRENT', left);
  useEffect(() => {
    if (!isMainList) return;
    setPlanListRef(list.current);
    return () => setPlanListRef(null);
  }, [isMainList]);
  // Renders the end of the page later, so that the first days appear sooner.
  const showsEnd = useDeferredValue(true, false);

  // Stays the same function, so that the rows don't render again when only the plan changes.
  const press = useLatestCallback((item: PlanItemEdge) =>
    canEdit ? onOpenEditModal({ item, noDates, plan }) : openItem(item.node),
  );
  const renderRow = useRowRenderer({ isCalendar, today, canAdd, onAllCategories, onPress: press });

  return (
    <FlashList
      {...beginning}
      data={rows}
      getItemType={typeOf}
      keyExtractor={keyOf}
      ListFooterComponent={showsEnd ? below : <View style={styles.laterEnd} />}
      ListHeaderComponent={above}
      onScroll={isMainList ? setPlanListYOffset : undefined}
      ref={list}
      refreshControl={<RefreshControl onRefresh={onRefresh} />}
      renderItem={({ item }) => renderRow(item)}
      showsVerticalScrollIndicator={false}
    />
  );
}

const styles = StyleSheet.create({
  // Without this room, the list couldn't begin at the plan's last day.
  laterEnd: { height: 600 },
  category: {
    ...TEXTS.group,
    paddingBottom: 8,
    paddingHorizontal: 20,
    paddingTop: 4,
  },
  inColumn: { paddingHorizontal: 0 },
  columns: { flexDirection: 'row', gap: 10, paddingBottom: 12, paddingHorizontal: 20 },
  column: { flex: 1, minWidth: 0 },
});
