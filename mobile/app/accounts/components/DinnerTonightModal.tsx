import { useState } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { Loading } from '../../components/waiting/Loading';
import { useSheet } from '../../core/sheets';
import { CONTROL_GRAY, TEXT_DARK } from '../../core/theme/colors';
import { changeSettings, preferencesOf } from '../../core/user/changeSettings';
import { useUser } from '../../core/user/useUser';
import { DAYS_OF_WEEK } from '../../core/utils/daysOfWeek';

type WeekdayProps = {
  name: string;
  index: number;
  selected: boolean;
  onPress: (index: number) => void;
};

const WeekdayButton = ({ name, index, selected, onPress }: WeekdayProps) => (
  <TouchableOpacity
    accessibilityRole="checkbox"
    aria-checked={selected}
    onPress={() => onPress(index)}
    style={[styles.day, selected && styles.selectedDay]}
  >
    <Text style={[styles.dayName, selected && styles.selectedDayName]}>{name}</Text>
  </TouchableOpacity>
);

/**
 * Lets the user choose the days for the e-mail with dinner ideas. Closing the sheet without "Done"
 * also saves.
 */
export function DinnerTonightModal() {
  // The other days stay as they are stored, because they may be changed on another device
  // meanwhile.
  const [choices, setChoices] = useState<Record<number, boolean>>({});
  const { closeSheet } = useSheet();
  const me = useUser();
  const stored = preferencesOf(me).dinnerNowWeekdays ?? [];
  const isChosen = (day: number) => choices[day] ?? stored.includes(day);

  const save = () => {
    const dinnerNowWeekdays = [...DAYS_OF_WEEK.keys()].filter(isChosen);
    if (Object.keys(choices).length > 0) changeSettings('notifications', { dinnerNowWeekdays });
    closeSheet();
  };

  return (
    <BottomPanel onPressOutside={save}>
      <SheetTitle>Email Frequency</SheetTitle>
      <View style={styles.card}>
        {me ? (
          <>
            <Explanation>
              Choose the days you would like to receive the{'\n'}
              <Text style={styles.bold}>Ideas for Dinner Tonight</Text> email:
            </Explanation>
            <View style={styles.days}>
              {DAYS_OF_WEEK.map((name, index) => (
                <WeekdayButton
                  index={index}
                  key={name}
                  name={name.slice(0, 3).toUpperCase()}
                  onPress={day => setChoices({ ...choices, [day]: !isChosen(day) })}
                  selected={isChosen(index)}
                />
              ))}
            </View>
            <View style={styles.done}>
              <ThemeButton onPress={save} text="Done" wide />
            </View>
          </>
        ) : (
          <Loading />
        )}
      </View>
    </BottomPanel>
  );
}

DinnerTonightModal.displayName = 'DinnerTonightModal';

const styles = StyleSheet.create({
  card: { alignItems: 'center', minHeight: 250, padding: 20 },
  bold: { fontFamily: 'Lato-Bold' },
  days: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 8,
    justifyContent: 'center',
    marginVertical: 20,
  },
  day: {
    alignItems: 'center',
    borderColor: CONTROL_GRAY,
    borderRadius: 20,
    borderWidth: 1,
    minHeight: 40,
    justifyContent: 'center',
    minWidth: 60,
  },
  selectedDay: { backgroundColor: TEXT_DARK, borderColor: TEXT_DARK },
  dayName: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 12 },
  selectedDayName: { color: 'white' },
  done: { minHeight: 60, width: '100%' },
});
