import { StyleSheet, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { Explanation } from '../../components/sheets/Explanation';

/** Shown when a recipe was deleted, or when its link is wrong. */
export const RecipeNotFound = ({ goBack }: { goBack: () => void }) => (
  <View style={styles.screen}>
    <SimpleHeader goBack={goBack} title="Recipe" />
    <View style={styles.text}>
      <Explanation>This recipe is no longer there.</Explanation>
    </View>
  </View>
);

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  text: { alignItems: 'center', flex: 1, justifyContent: 'center', padding: 30 },
});
