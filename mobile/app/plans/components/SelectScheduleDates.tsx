import {
  ScrollView,
  type StyleProp,
  StyleSheet,
  Text,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { closeSheet } from '../../core/sheets';
import { GROUND_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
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

type TileProps = { lines: string[]; isChosen: boolean; onPress: () => void };

const DayTile = ({ lines: [first, second], isChosen, onPress }: TileProps) => (
  <TouchableOpacity
    accessibilityRole="checkbox"
    aria-checked={isChosen}
    onPress={onPress}
    style={[styles.tile, isChosen && styles.chosenTile]}
  >
    <Text style={[styles.weekday, !second && styles.number, isChosen && styles.chosenText]}>
      {first}
    </Text>
    {!!second && <Text style={[styles.date, isChosen && styles.chosenText]}>{second}</Text>}
  </TouchableOpacity>
);

/**
 * The days of a plan, from which the user selects those for an item. The caller stores the
 * selection.
 */
export function SelectScheduleDates({
  plan,
  noDates,
  selectedScheduledDays = {},
  onSelectScheduleDay,
  style,
}: Props) {
  if (!plan) return null;
  const start = noDates ? undefined : getPlanStart(plan);

  const labelOf = (day: number) => {
    const date = start?.add(day, 'day');
    return date ? [date.format('ddd'), date.format('MMM D').toUpperCase()] : [`DAY ${day + 1}`];
  };
  const toggle = (day: number) => {
    onSelectScheduleDay?.({ ...selectedScheduledDays, [day]: !selectedScheduledDays[day] });
    track('SELECTED_SCHEDULED_DAY');
  };
  const editDays = () => {
    closeSheet();
    NavigationService.navigate('EditPlanMetaContainer', {
      plan,
      openStartDate: true,
      hideTabNav: true,
    });
  };
  return (
    <View style={style}>
      <View style={styles.header}>
        <Text accessibilityRole="header" style={styles.title}>
          SCHEDULE
        </Text>
      </View>
      <ScrollView
        contentContainerStyle={styles.tiles}
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
      >
        {Array.from({ length: plan.numberOfDays ?? 0 }, (_, day) => (
          <DayTile
            isChosen={!!selectedScheduledDays[day]}
            // biome-ignore lint/suspicious/noArrayIndexKey: a day is identified by its index
            key={day}
            lines={labelOf(day)}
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

const styles = StyleSheet.create({
  header: {
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
    minHeight: 32,
    paddingHorizontal: 20,
  },
  title: TEXTS.group,
  tiles: { gap: 8, paddingHorizontal: 20 },
  tile: {
    alignItems: 'center',
    backgroundColor: GROUND_GRAY,
    borderRadius: 8,
    gap: 2,
    minHeight: 52,
    justifyContent: 'center',
    minWidth: 60,
    paddingHorizontal: 8,
  },
  chosenTile: { backgroundColor: THEME_GREEN },
  weekday: TEXTS.name,
  number: { fontSize: 12 },
  date: TEXTS.group,
  chosenText: { color: 'white' },
  editTile: { backgroundColor: 'white', borderColor: THEME_GREEN, borderWidth: 1 },
  edit: TEXTS.action,
});
