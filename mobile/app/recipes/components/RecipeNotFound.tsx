import { StyleSheet, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { Gone } from '../../components/waiting/Gone';
import { TryAgain } from '../../components/waiting/TryAgain';

type Props = {
  goBack: () => void;
  /** Reads the recipe again, if it is there but couldn't be read. */
  tryAgain?: () => unknown;
};

/** Shown when a recipe was deleted, when its link is wrong, or when the server couldn't read it. */
export const RecipeNotFound = ({ goBack, tryAgain }: Props) => (
  <View style={styles.screen}>
    <SimpleHeader goBack={goBack} title="Recipe" />
    {tryAgain ? <TryAgain onPress={tryAgain} /> : <Gone reason="This recipe is no longer there." />}
  </View>
);

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
});
