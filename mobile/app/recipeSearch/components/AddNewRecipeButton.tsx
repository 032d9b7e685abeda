/*
 * Draws a full row with a picture and two lines of text that opens the options for a new recipe,
 * the same ones as the round button of AddRecipeFab.
 */
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { TEXTS } from '../../core/theme/texts';
import { openNewRecipeOptions } from '../../recipes/openNewRecipeOptions';

/** Shown above the user's own recipes. */
export const AddNewRecipeButton = () => (
  <TouchableOpacity accessibilityRole="button" onPress={openNewRecipeOptions} style={styles.row}>
    <Image source={require('../../../assets/icons/plus-square.png')} style={styles.icon} />
    <View style={styles.texts}>
      <Text style={styles.title}>Add new recipe</Text>
      <Text style={styles.explanation}>Import by URL or photo</Text>
    </View>
  </TouchableOpacity>
);

/**
 * The picture takes 85 of the row's width, 65 and a margin of 10 on both sides. The texts get the
 * rest through flex, so long or enlarged text wraps inside the border.
 */
const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    borderColor: '#EAECF0',
    borderRadius: 8,
    borderWidth: 1,
    flexDirection: 'row',
    marginHorizontal: 10,
    marginTop: 10,
  },
  icon: { height: 65, margin: 10, width: 65 },
  texts: { flex: 1, gap: 4, paddingRight: 10 },
  title: TEXTS.title,
  explanation: TEXTS.note,
});
