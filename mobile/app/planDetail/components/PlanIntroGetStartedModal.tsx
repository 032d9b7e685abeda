import { Image, StyleSheet, Text, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { Explanation } from '../../components/sheets/Explanation';
import { planIntroGetStartedModalVisible } from '../../core/actions/onboardingActions';
import type { RootState } from '../../core/store/state';
import { VEIL } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { startPlanTutorial } from '../../plans/planActions';

/** Covers the plan screen for users who have never planned, and offers to start. */
export function PlanIntroGetStartedModal() {
  const dispatch = useDispatch();
  const isVisible = useSelector(
    ({ onboardingProps }: RootState) => !!onboardingProps.planIntroGetStartedModalVisible,
  );
  if (!isVisible) return null;
  const start = () => {
    dispatch(startPlanTutorial({ cameFromTabs: true }));
    dispatch(planIntroGetStartedModalVisible(false));
  };
  return (
    <View style={styles.cover}>
      <View style={styles.card}>
        <Text accessibilityRole="header" style={styles.title}>
          Plan Your Week
        </Text>
        <Image
          resizeMode="contain"
          source={require('../../../assets/icons/plan/plan-clean.png')}
          style={styles.picture}
        />
        <Explanation>Browse pre-made meal plans or build your own from scratch</Explanation>
        <ThemeButton onPress={start} text="Get Started" wide />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    backgroundColor: VEIL,
    justifyContent: 'center',
    padding: 30,
  },
  card: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderRadius: 16,
    gap: 14,
    maxWidth: 400,
    padding: 24,
    width: '100%',
  },
  title: TEXTS.title,
  picture: { height: 80, width: 96 },
});
