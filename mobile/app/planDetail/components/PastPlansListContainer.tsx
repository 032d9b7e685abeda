import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { LongList } from '../../components/lists/LongList';
import type { KeptPlace } from '../../components/lists/useKeptPlace';
import { Explanation } from '../../components/sheets/Explanation';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXTS } from '../../core/theme/texts';
import dayjs from '../../core/utils/dayjs';
import { PlanPictures } from '../../planEditing/components/PlanPictures';
import { usePastPlans } from '../../plans/catalog/usePlans';
import { RefreshControl } from '../../platform/controls/RefreshControl';

type PastPlan = NonNullable<ReturnType<typeof usePastPlans>['data']>['edges'][number]['node'];

const keyOf = ({ node }: { node: PastPlan }) => node.id;

function PastPlanRow({ plan, onPress }: { plan: PastPlan; onPress: () => void }) {
  const { name, completedAt } = plan;
  const finished = completedAt && dayjs.utc(completedAt).format('MMMM Do').toUpperCase();
  return (
    <View style={styles.plan}>
      {!!name && (
        <Pressable accessibilityRole="button" onPress={onPress}>
          <Text style={styles.name}>{name}</Text>
        </Pressable>
      )}
      <PlanPictures onPress={onPress} plan={plan} />
      {!!finished && (
        <Pressable accessibilityRole="button" onPress={onPress} style={styles.date}>
          <Image source={require('../../../assets/icons/plan/clock.png')} style={styles.clock} />
          <Text style={styles.dateText}>FINISHED ON {finished}</Text>
        </Pressable>
      )}
    </View>
  );
}

/** Another tab closes the list. */
const place: KeptPlace = {};

/** Lists the plans that the household has finished. */
export function PastPlansListContainer({ showCurrentPlan }: { showCurrentPlan: () => void }) {
  const pastPlans = usePastPlans();
  const open = (plan: PastPlan) =>
    NavigationService.navigate('TemplatePlanDetailContainer', {
      planId: plan.id,
      plan,
      pastPlan: true,
      onSelectPlan: showCurrentPlan,
    });
  const renderPlan = useLatestCallback(({ item: { node } }: { item: { node: PastPlan } }) => (
    <PastPlanRow onPress={() => open(node)} plan={node} />
  ));

  return (
    <WhenKnown query={pastPlans}>
      {({ edges }) =>
        edges.length > 0 ? (
          <LongList
            data={edges}
            keyExtractor={keyOf}
            place={place}
            readMore={pastPlans.readMore}
            refreshControl={<RefreshControl onRefresh={pastPlans.refetch} />}
            renderItem={renderPlan}
          />
        ) : (
          <View style={styles.empty}>
            <Image
              resizeMode="contain"
              source={require('../../../assets/icons/plan/past-plan.png')}
              style={styles.emptyPicture}
            />
            <Explanation>Find your past plans here so you can follow them again</Explanation>
          </View>
        )
      }
    </WhenKnown>
  );
}

const styles = StyleSheet.create({
  plan: { gap: 12, paddingVertical: 16 },
  name: { ...TEXTS.title, paddingHorizontal: 20 },
  date: { alignItems: 'center', flexDirection: 'row', gap: 6, paddingHorizontal: 20 },
  clock: { height: 16, width: 16 },
  dateText: TEXTS.group,
  empty: { alignItems: 'center', flex: 1, gap: 20, justifyContent: 'center', padding: 40 },
  emptyPicture: { height: 100, width: 120 },
});
