import { useContext, useRef, useState } from 'react';
import {
  type LayoutChangeEvent,
  ScrollView,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  Text,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { onceBack } from '../../core/navigation/onceBack';
import { closeSheet, openSheet, SheetContent } from '../../core/sheets';
import { GROUND_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import dayjs from '../../core/utils/dayjs';
import { getTodayKey } from '../../core/utils/dayKeys';
import type { Maybe } from '../../core/utils/maybe';
import type { PlanKind } from '../catalog/planFields';
import { type DatedPlan, getPlanStart } from '../planDates';

/** The selected days; the key is the day's index in the plan, from 0. */
export type SelectedDays = Readonly<Record<number, boolean | undefined>>;

type Props = {
  plan?: Maybe<DatedPlan & PlanKind & { numberOfDays?: Maybe<number> }>;
  /** Numbers the days instead of showing dates, as in a template. */
  noDates?: boolean;
  selectedScheduledDays?: SelectedDays;
  onSelectScheduleDay?: (days: SelectedDays) => void;
  style?: StyleProp<ViewStyle>;
};

type TileProps = {
  lines: string[];
  isChosen: boolean;
  onPress: () => void;
  onLayout?: (event: LayoutChangeEvent) => void;
};

const DayTile = ({ lines: [first, second], isChosen, ...tile }: TileProps) => (
  <TouchableOpacity
    {...tile}
    accessibilityRole="checkbox"
    aria-checked={isChosen}
    style={[styles.tile, isChosen && styles.chosenTile]}
  >
    <Text style={[styles.weekday, !second && styles.number, isChosen && styles.chosenText]}>
      {first}
    </Text>
    {!!second && <Text style={[styles.date, isChosen && styles.chosenText]}>{second}</Text>}
  </TouchableOpacity>
);

/** Returns the first selected day or else today, because the plan may have begun a week ago. */
function findUsefulDay(selected: SelectedDays, start?: dayjs.Dayjs) {
  const firstSelected = Object.keys(selected).find(day => selected[Number(day)]);
  if (firstSelected) return Number(firstSelected);
  return start && dayjs.utc(getTodayKey()).diff(start.startOf('day'), 'day');
}

/**
 * The days of a plan, from which the user selects those for an item. The caller stores the
 * selection.
 */
export const SelectScheduleDates = ({ plan, ...props }: Props) =>
  plan ? <Schedule key={String(getPlanStart(plan))} plan={plan} {...props} /> : null;

function Schedule({
  plan,
  noDates,
  selectedScheduledDays = {},
  onSelectScheduleDay,
  style,
}: Props & { plan: NonNullable<Props['plan']> }) {
  const start = noDates ? undefined : getPlanStart(plan);
  const strip = useRef<ScrollViewInstance>(null);
  const [firstShown] = useState(() => findUsefulDay(selectedScheduledDays, start));
  // The day before it stays in sight, where a mouse has an arrow over the row.
  const scrollTo = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    strip.current?.scrollTo({ x: layout.x - SIDES - layout.width - GAP, animated: false });

  const labelOf = (day: number) => {
    const date = start?.add(day, 'day');
    return date ? [date.format('ddd'), date.format('MMM D').toUpperCase()] : [`DAY ${day + 1}`];
  };
  const toggle = (day: number) => {
    onSelectScheduleDay?.({ ...selectedScheduledDays, [day]: !selectedScheduledDays[day] });
    track('SELECTED_SCHEDULED_DAY');
  };
  const sheet = useContext(SheetContent);
  const editDays = () => {
    closeSheet();
    // It may contain a note that is stored nowhere else.
    onceBack(() => openSheet(sheet));
    NavigationService.navigate('EditPlanMetaContainer', {
      plan,
      // A template has no first day.
      openStartDate: !noDates,
      hideTabNav: true,
    });
  };
  return (
    <View style={style}>
      <View style={styles.header}>
        <Text {...SUBHEADING} style={styles.title}>
          SCHEDULE
        </Text>
      </View>
      <ScrollView
        contentContainerStyle={styles.tiles}
        horizontal
        keyboardShouldPersistTaps="handled"
        ref={strip}
        showsHorizontalScrollIndicator={false}
      >
        {Array.from({ length: plan.numberOfDays ?? 0 }, (_, day) => (
          <DayTile
            isChosen={!!selectedScheduledDays[day]}
            // biome-ignore lint/suspicious/noArrayIndexKey: a day is identified by its index
            key={day}
            lines={labelOf(day)}
            onLayout={day === firstShown ? scrollTo : undefined}
            onPress={() => toggle(day)}
          />
        ))}
        <TouchableOpacity
          accessibilityLabel="Edit the plan's days"
          accessibilityRole="button"
          onPress={editDays}
          style={[styles.tile, styles.editTile]}
        >
          <Text style={styles.edit}>EDIT</Text>
        </TouchableOpacity>
      </ScrollView>
    </View>
  );
}

/** In browsers, a sheet is announced by its first heading of the highest level. */
const SUBHEADING = { accessibilityRole: 'header', 'aria-level': 2 } as const;

const SIDES = 20;
const GAP = 8;

const styles = StyleSheet.create({
  header: {
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
    minHeight: 32,
    paddingHorizontal: SIDES,
  },
  title: TEXTS.group,
  tiles: { gap: GAP, paddingHorizontal: SIDES },
  tile: {
    alignItems: 'center',
    backgroundColor: GROUND_GRAY,
    borderRadius: 8,
    gap: 2,
    minHeight: 52,
    justifyContent: 'center',
    minWidth: 60,
    paddingHorizontal: 8,
    paddingVertical: 4,
  },
  chosenTile: { backgroundColor: THEME_GREEN },
  weekday: TEXTS.name,
  number: { fontSize: 12 },
  date: TEXTS.group,
  chosenText: { color: 'white' },
  editTile: { backgroundColor: 'white', borderColor: THEME_GREEN, borderWidth: 1 },
  edit: TEXTS.action,
});
