import { Image, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { useWhen } from '../../components/hooks/useWhen';
import { selectProductsIntroModalVisible } from '../../core/actions/onboardingActions';
import { NavigationService } from '../../core/navigation/navigationService';
import { getOnboardingStatus } from '../../core/onboarding/onboardingSteps';
import { VEIL } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { useUser } from '../../core/user/useUser';
import { usePantryCategories } from '../catalog/usePantryCategories';
import { remainingPurchases } from './CategoryRow';

// Replaces the whole navigation at once, so that every back button leads to the tabs.
const setUpPantry = () =>
  NavigationService.changeStack('Onboarding', 'ChoosePantryPathContainer', { cameFromTabs: true });

/** Covers the pantry, but not the tabs, until the household has set it up. */
export function SelectProductsIntroModal() {
  const dispatch = useDispatch();
  const hasFood = usePantryCategories().data?.edges.some(
    category => remainingPurchases(category).length > 0,
  );
  // Somebody may have done it on another device.
  const { selectProducts } = getOnboardingStatus(useUser()?.onboardingstepSet?.edges);
  useWhen(hasFood || selectProducts, () => dispatch(selectProductsIntroModalVisible(false)));
  return (
    <View accessibilityViewIsModal style={styles.backdrop}>
      <View style={styles.card}>
        <Text accessibilityRole="header" style={styles.title}>
          Set Up Your Pantry
        </Text>
        <Image
          accessible={false}
          resizeMode="contain"
          source={require('../../../assets/images/onboarding/set-up-pantry.png')}
          style={styles.picture}
        />
        <Text style={styles.text}>
          Keep track of the products you have and find recipes to cook
        </Text>
        <ThemeButton onPress={setUpPantry} text="Add my ingredients" wide />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  backdrop: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    backgroundColor: VEIL,
    justifyContent: 'center',
    padding: 16,
  },
  card: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderRadius: 12,
    gap: 20,
    maxWidth: 400,
    padding: 24,
    width: '100%',
  },
  title: TEXTS.title,
  picture: { height: 140, width: 240 },
  text: { ...TEXTS.text, textAlign: 'center' },
});
