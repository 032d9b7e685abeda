import { Image, StyleSheet, Text, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { NavigationService } from '../../core/navigation/navigationService';
import { VEIL } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

// Replaces the whole navigation at once, so that every back button leads to the tabs.
const setUpPantry = () =>
  NavigationService.changeStack('Onboarding', 'ChoosePantryPathContainer', { cameFromTabs: true });

/** Covers the pantry, but not the tabs, until the household has set it up. */
export const SelectProductsIntroModal = () => (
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
      <Text style={styles.text}>Keep track of the products you have and find recipes to cook</Text>
      <ThemeButton onPress={setUpPantry} text="Add my ingredients" wide />
    </View>
  </View>
);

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
