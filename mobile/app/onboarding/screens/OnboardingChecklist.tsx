import FontAwesome from '@expo/vector-icons/FontAwesome';
import { memo } from 'react';
import { Image, ScrollView, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import type { ScreenProps } from '../../core/navigation/routeParams';
import type { ChecklistStep } from '../../core/onboarding/checklistItems';
import { LINE_GRAY, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { useUserQuery } from '../../core/user/useUser';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import { ONBOARDING_CHECKLIST_ITEMS } from '../checklist/checklistCards';
import { checklistRows } from '../checklist/checklistProgress';

type RowProps = {
  step: ChecklistStep;
  isCompleted: boolean;
  onOpen: (step: ChecklistStep) => void;
};

const OnboardingChecklistItem = memo(({ step, isCompleted, onOpen }: RowProps) => {
  const { picture, title, description } = ONBOARDING_CHECKLIST_ITEMS[step];
  return (
    <TouchableOpacity
      accessibilityLabel={isCompleted ? `${title}, completed` : title}
      accessibilityRole="button"
      onPress={() => onOpen(step)}
      style={[styles.row, isCompleted && styles.completed]}
    >
      <Image accessible={false} source={picture} style={styles.picture} />
      <View style={styles.texts}>
        <Text style={TEXTS.name}>{title}</Text>
        <Text style={TEXTS.note}>{description}</Text>
      </View>
      <FontAwesome
        color={isCompleted ? THEME_GREEN : TEXT_SOFT}
        name={isCompleted ? 'check-circle' : 'angle-right'}
        size={26}
      />
    </TouchableOpacity>
  );
});

/** The "Getting Started" list, with the user's progress. */
export default function OnboardingChecklist({ navigation }: ScreenProps<'OnboardingChecklist'>) {
  const userQuery = useUserQuery();
  const open = (step: ChecklistStep) => {
    if (step === 'SET_A_HIGHSCORE') navigation.navigate('OfflinePlayContainer');
    else navigation.navigate('OnboardingChecklistDetail', { step });
  };

  return (
    <View style={styles.screen}>
      <SimpleHeader title="Setup Your Larderix" />
      <WhenKnown query={userQuery}>
        {({ me }) => {
          const rows = checklistRows(me?.onboardingstepSet?.edges);
          const completed = rows.filter(({ isCompleted }) => isCompleted).length;
          return (
            <ScrollView
              contentContainerStyle={styles.content}
              refreshControl={<RefreshControl onRefresh={() => userQuery.refetch()} />}
              showsVerticalScrollIndicator={false}
            >
              <View style={styles.progress}>
                {rows.map(({ step }, place) => (
                  <View key={step} style={[styles.dot, place < completed && styles.filledDot]} />
                ))}
                <Text style={styles.count}>
                  {completed} / {rows.length}
                </Text>
              </View>
              <Text style={styles.explanation}>
                Complete all the steps below to get the most out of Larderix. Tap on any step to get
                started.
              </Text>
              {rows.map(row => (
                <OnboardingChecklistItem key={row.step} {...row} onOpen={open} />
              ))}
            </ScrollView>
          );
        }}
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { alignSelf: 'center', maxWidth: 640, paddingBottom: 32, width: '100%' },
  progress: { alignItems: 'center', flexDirection: 'row', gap: 4, padding: 16 },
  dot: { backgroundColor: '#CFF5E7', borderRadius: 3, flex: 1, height: 6 },
  filledDot: { backgroundColor: THEME_GREEN },
  count: { ...TEXTS.link, marginLeft: 8 },
  explanation: { ...TEXTS.note, paddingBottom: 16, paddingHorizontal: 16 },
  row: {
    alignItems: 'center',
    borderTopColor: LINE_GRAY,
    borderTopWidth: 1,
    flexDirection: 'row',
    gap: 16,
    minHeight: 96,
    padding: 16,
  },
  completed: { opacity: 0.3 },
  picture: { height: 40, width: 40 },
  texts: { flex: 1, gap: 2 },
});
