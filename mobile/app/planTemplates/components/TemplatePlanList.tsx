import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useCallback } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { LongList } from '../../components/lists/LongList';
import type { keepPlaces } from '../../components/lists/useKeptPlace';
import { Explanation } from '../../components/sheets/Explanation';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { NavigationService } from '../../core/navigation/navigationService';
import { LINE_GRAY, TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { createTemplate } from '../../planEditing/createTemplate';
import type { ListedPlan } from '../../plans/catalog/planFields';
import { useTemplatePlans } from '../../plans/catalog/usePlans';
import { openPlanAt } from '../../plans/planContainerRef';
import { getPlanState } from '../../plans/planState';
import { TABS, type TemplatesTab } from '../../plans/routes';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import { startCustomPlan } from '../startCustomPlan';
import { TemplatePlanItem } from './TemplatePlanItem';

const openPlan = (plan: ListedPlan) =>
  NavigationService.navigate('TemplatePlanDetailContainer', { planId: plan.id, plan });

const viewPastPlans = () => openPlanAt('onViewPast');

const YourMealPlansAreReadyCard = () => (
  <View style={styles.ready}>
    <Text accessibilityRole="header" style={TEXTS.title}>
      Your meal plans are ready!
    </Text>
    <Text style={TEXTS.note}>
      Select a plan to get started and then you can{'\n'}customize it to make it perfect for you.
    </Text>
  </View>
);

const NoOwnPlans = () => (
  <View style={styles.message}>
    <Image
      resizeMode="contain"
      source={require('../../../assets/icons/plan/plan-clean.png')}
      style={styles.picture}
    />
    <Explanation>
      Publish your past plans as a template or create a new template plan from scratch
    </Explanation>
    <View style={styles.buttons}>
      <ThemeButtonOutline onPress={viewPastPlans} style={styles.button} text="Past Plans" />
      <ThemeButton onPress={() => createTemplate()} style={styles.button} text="New Template" />
    </View>
  </View>
);

const NoSavedPlans = () => (
  <View style={styles.message}>
    <FontAwesome color={TEXT_DARK} name="bookmark-o" size={60} />
    <Explanation>Save your favorite template plans here</Explanation>
  </View>
);

const NoSuitablePlans = () => (
  <View style={styles.none}>
    <Text accessibilityRole="header" style={TEXTS.title}>
      No plan fits all of this yet
    </Text>
    <Text style={TEXTS.note}>
      None of our meal plans suits all of your diets and allergies. Try it with fewer diets, or
      create a plan of your own: the recipes that you find for it suit you.
    </Text>
  </View>
);

const CustomPlan = () => (
  <View style={styles.message}>
    <Image
      resizeMode="contain"
      source={require('../../../assets/icons/plan/diet-large.png')}
      style={styles.picture}
    />
    <Text accessibilityRole="header" style={TEXTS.section}>
      Create a Custom Plan
    </Text>
    <Explanation>
      Not finding what you are looking for?{'\n'}You can build a custom meal plan from scratch.
    </Explanation>
    <ThemeButton onPress={startCustomPlan} style={styles.customButton} text="START CUSTOM PLAN" />
  </View>
);

const EMPTY = {
  [TABS.ALL]: <NoSuitablePlans />,
  [TABS.MY_PLANS]: <NoOwnPlans />,
  [TABS.SAVED]: <NoSavedPlans />,
};

const keyOf = ({ node }: { node: ListedPlan }) => node.id;

type Props = {
  tab: TemplatesTab;
  numberOfPeople: number;
  dietNames: readonly string[];
  /** The place of each list while the user looks at another tab. */
  placeOf: ReturnType<typeof keepPlaces>;
};

/** Lists plans that the user can choose. */
export function TemplatePlanList({ tab, numberOfPeople, dietNames, placeOf }: Props) {
  const { planOnboarding } = useSelector(getPlanState);
  const plans = useTemplatePlans({ tab, numberOfPeople, dietNames });
  const renderPlan = useCallback(
    ({ item: { node } }: { item: { node: ListedPlan } }) => (
      <TemplatePlanItem onSelectPlan={openPlan} plan={node} />
    ),
    [],
  );
  return (
    <WhenKnown query={plans}>
      {({ edges, pageInfo }) => (
        <LongList
          data={edges}
          keyExtractor={keyOf}
          ListEmptyComponent={EMPTY[tab]}
          ListFooterComponent={
            tab === TABS.ALL ? pageInfo.hasNextPage ? <Loading /> : <CustomPlan /> : null
          }
          ListHeaderComponent={
            planOnboarding && edges.length > 0 ? <YourMealPlansAreReadyCard /> : null
          }
          place={placeOf([tab, numberOfPeople, ...dietNames].join())}
          readMore={plans.readMore}
          refreshControl={<RefreshControl onRefresh={plans.refetch} />}
          renderItem={renderPlan}
        />
      )}
    </WhenKnown>
  );
}

const styles = StyleSheet.create({
  ready: { borderBottomColor: LINE_GRAY, borderBottomWidth: 5, gap: 6, padding: 20 },
  none: { gap: 6, padding: 20 },
  message: { alignItems: 'center', gap: 14, paddingHorizontal: 30, paddingVertical: 40 },
  picture: { height: 70, width: 105 },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 8, maxWidth: 400, width: '100%' },
  button: { flexBasis: 0, minHeight: 44, minWidth: 0 },
  customButton: { flexGrow: 0, marginTop: 6, minHeight: 40, width: 200 },
});
