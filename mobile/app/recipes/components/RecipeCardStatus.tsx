import { Image, StyleSheet, Text, View } from 'react-native';
import { VEIL } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { UnfinishedState } from './useRecipeCard';

const LARGE = { height: 50, width: 50 };

const FACES = {
  importing: {
    icon: require('../../../assets/icons/loading.gif'),
    size: LARGE,
    text: 'Importing...',
  },
  readyForReview: {
    icon: require('../../../assets/icons/green-check-circle.png'),
    size: LARGE,
    text: 'Ready for review!',
  },
  editPending: {
    icon: require('../../../assets/icons/edit-pen.png'),
    size: { height: 22, tintColor: 'white', width: 22 },
    text: 'Pending Edit',
  },
  failed: {
    icon: require('../../../assets/icons/x-circle.png'),
    size: LARGE,
    text: "Sorry, the recipe couldn't be imported",
  },
};

/** Covers the picture of an unfinished recipe, and tells its state or what went wrong. */
export function RecipeCardStatus({ state }: { state: UnfinishedState }) {
  const { icon, size, text } = FACES[state];
  return (
    <View style={[styles.band, state === 'failed' && styles.whole]}>
      <Image resizeMode="contain" source={icon} style={size} />
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  band: {
    alignItems: 'center',
    backgroundColor: VEIL,
    gap: 6,
    justifyContent: 'center',
    padding: 10,
  },
  whole: { ...StyleSheet.absoluteFill },
  text: { ...TEXTS.onColor, textAlign: 'center' },
});
