import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { ThemeButtonText } from '../../components/buttons/ThemeButton';
import { useSheet } from '../../core/sheets';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

/** Explains the menu that opens when a recipe card is pressed and held. */
export function RecipeInteractionsIntroModal() {
  const { closeSheet } = useSheet();
  const outside = <Pressable accessible={false} onPress={closeSheet} style={styles.outside} />;
  return (
    <View style={styles.page}>
      {outside}
      <View style={styles.card}>
        <Text accessibilityRole="header" style={styles.title}>
          Recipe Actions
        </Text>
        <View style={styles.example}>
          <Text style={styles.target}>{'Add To\nShopping List'}</Text>
          <Image
            resizeMode="contain"
            source={require('../../../assets/images/recipes/recipe-card-actions.png')}
            style={styles.picture}
          />
        </View>
        <Text style={styles.text}>
          {'Press and hold on a recipe card\nto take actions with it'}
        </Text>
        <ThemeButtonText onPress={closeSheet} text="OK, GOT IT" />
      </View>
      {outside}
    </View>
  );
}
RecipeInteractionsIntroModal.displayName = 'RecipeInteractionsIntroModal';

const styles = StyleSheet.create({
  page: { flex: 1 },
  outside: { flex: 1 },
  card: {
    backgroundColor: 'white',
    borderRadius: 15,
    minHeight: 350,
    justifyContent: 'space-between',
    marginHorizontal: 15,
    paddingBottom: 20,
  },
  title: {
    ...TEXTS.section,
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    paddingVertical: 15,
    textAlign: 'center',
  },
  example: { alignItems: 'center', flexDirection: 'row', gap: 15, justifyContent: 'center' },
  target: { ...TEXTS.label, lineHeight: 20, textAlign: 'right' },
  picture: { height: 159, width: 140 },
  text: { ...TEXTS.text, lineHeight: 21, textAlign: 'center' },
});
