import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { useHasPassed } from '../../components/hooks/useHasPassed';
import { Emoji } from '../../components/pictures/Emoji';
import { completeOnboardingStep } from '../../core/actions/onboardingActions';
import { track } from '../../core/analytics/track';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXTS } from '../../core/theme/texts';
import { useUserQuery } from '../../core/user/useUser';
import { createMovement, Moving } from '../../platform/controls/movement';
import { PathChoice } from '../components/PathChoice';

const GREETING_MS = 2000;

const comeAndGo = createMovement({
  durationMs: GREETING_MS,
  frames: {
    from: { opacity: 0 },
    '50%': { opacity: 1 },
    '75%': { opacity: 1 },
    to: { opacity: 0 },
  },
});

/** The first screen for new users. They can start their own household or join another one. */
export default function ChoosePathContainer({ navigation }: ScreenProps<'ChoosePathContainer'>) {
  const { data } = useUserQuery();
  const dispatch = useDispatch();
  const isGreeted = useHasPassed(GREETING_MS);

  const onNewHousehold = () => {
    track('CHOOSE_ONBOARDING_PATH', { path: 'newHousehold' });
    navigation.navigate(
      data?.connectStoresOnboardingEnabled ? 'FindStoresContainer' : 'ChoosePantryPathContainer',
    );
  };
  const onJoinHousehold = () => {
    track('CHOOSE_ONBOARDING_PATH', { path: 'joinHousehold' });
    navigation.navigate('HouseholdInviteCodeContainer', { onboarding: true });
    dispatch(completeOnboardingStep('CHOOSE_ONBOARDING_PATH', { path: 'joinHousehold' }));
  };

  if (!isGreeted) {
    return (
      <View style={[styles.screen, styles.greeting]}>
        <Moving.View style={[styles.welcome, comeAndGo]}>
          <Text style={styles.name}>Welcome {data?.me?.firstName} </Text>
          <Emoji character="🙌" size={28} />
        </Moving.View>
      </View>
    );
  }
  return (
    <View style={[styles.screen, styles.choice]}>
      <PathChoice
        paths={[
          {
            picture: require('../../../assets/icons/onboarding/create-household.png'),
            text: 'Create new household',
            subtitle: 'Most common',
            subtitleGreen: true,
            onPress: onNewHousehold,
          },
          {
            picture: require('../../../assets/icons/onboarding/household.png'),
            text: 'Join existing household',
            subtitle: 'Use your invite code',
            onPress: onJoinHousehold,
          },
        ]}
        title="Let’s get set up"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  greeting: { alignItems: 'center', justifyContent: 'center', padding: 16 },
  welcome: {
    alignItems: 'center',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
  },
  name: { ...TEXTS.page, maxWidth: '100%', textAlign: 'center' },
  choice: { paddingTop: 54 },
});
