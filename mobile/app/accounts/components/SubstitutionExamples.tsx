import { StyleSheet, Text, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { CustomImage } from '../../components/pictures/CustomImage';
import { Explanation } from '../../components/sheets/Explanation';
import { AppColors, GROUND_GRAY, TEXT_SOFT } from '../../core/theme/colors';
import { getImage } from '../../core/utils/images';

const EXAMPLES = [
  {
    level: 1,
    picture: 'exact-match.png',
    title: 'Exact Match',
    description: 'The product in your pantry is an exact match for the recipe ingredient.',
  },
  {
    level: 2,
    picture: 'close-match.png',
    title: 'Close Match',
    description:
      "The substitute is technically different but shouldn't affect the outcome of the recipe.",
  },
  {
    level: 3,
    picture: 'broad-match.png',
    title: 'Broad Match',
    description:
      'The substitute could affect the flavor, texture, or outcome of the recipe in some way.',
  },
  {
    level: 4,
    picture: 'stretch-match.png',
    title: 'Stretch Match',
    description:
      'The substitute has significant differences in flavor and texture that will affect the outcome of the recipe and may not work in all cases. You may need to adjust the quantity and method of use in the recipe.',
  },
];

type Props = { chosenLevel: number; onChoose: (level: number) => void };

/** Explains each substitution level, with a button that chooses it. */
export const SubstitutionExamples = ({ chosenLevel, onChoose }: Props) =>
  EXAMPLES.map(({ level, picture, title, description }) => {
    const isChosen = level === chosenLevel;
    return (
      <View key={level} style={styles.example}>
        <CustomImage
          resizeMode="contain"
          source={{ uri: getImage(`assets/settings/substitutions/${picture}`) }}
          style={styles.picture}
        />
        <Text
          accessibilityRole="header"
          style={[styles.title, { color: AppColors.substitutionColors[level] }]}
        >
          {title}
        </Text>
        <Explanation style={styles.description}>{description}</Explanation>
        <ThemeButton
          disabled={isChosen}
          onPress={() => onChoose(level)}
          style={[styles.button, isChosen && styles.chosen]}
          text={`${isChosen ? 'Max substitution level is' : 'Set max level to'} ${title}`}
          textStyle={isChosen && styles.chosenText}
          wide
        />
      </View>
    );
  });

const styles = StyleSheet.create({
  example: { alignItems: 'center', marginTop: 40 },
  picture: { aspectRatio: 376 / 200, maxWidth: 376, width: '100%' },
  title: { fontFamily: 'Lato-Bold', fontSize: 18, marginTop: 14 },
  description: { marginTop: 6 },
  button: { marginTop: 16, maxWidth: 376 },
  chosen: { backgroundColor: GROUND_GRAY },
  chosenText: { color: TEXT_SOFT },
});
