import { Image, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { ModalFrame } from '../../components/sheets/ModalFrame';
import { NavigationService } from '../../core/navigation/navigationService';
import type { RootState } from '../../core/store/state';
import { VEIL } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

// Replaces the whole navigation at once, so that every back button leads to the tabs.
const setUpPantry = () =>
  NavigationService.changeStack('Onboarding', 'ChoosePantryPathContainer', { cameFromTabs: true });

/** Covers the pantry until the household has set it up. The onboarding flows show and hide it. */
export function SelectProductsIntroModal() {
  const visible = useSelector(
    ({ onboardingProps }: RootState) => onboardingProps.selectProductsIntroModalVisible,
  );
  if (!visible) return null;
  return (
    <ModalFrame style={styles.backdrop}>
      <View style={styles.place}>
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
    </ModalFrame>
  );
}

const styles = StyleSheet.create({
  backdrop: { backgroundColor: VEIL },
  place: { alignItems: 'center', flex: 1, justifyContent: 'center', padding: 16 },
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
