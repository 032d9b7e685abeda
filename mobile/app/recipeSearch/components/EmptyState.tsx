import { Image, type ImageSourcePropType, StyleSheet, Text, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type EmptyStateProps = {
  picture?: ImageSourcePropType;
  /** Draws the picture as an icon in the colour of the text. */
  isIcon?: boolean;
  text: string;
  buttonText?: string;
  onPress?: () => void;
};

/** Shown instead of an empty list. */
export const EmptyState = ({ picture, isIcon, text, buttonText, onPress }: EmptyStateProps) => (
  <View style={styles.state}>
    {!!picture && (
      <Image resizeMode="contain" source={picture} style={isIcon ? styles.icon : styles.picture} />
    )}
    <Text style={styles.text}>{text}</Text>
    {!!buttonText && (
      <View style={styles.button}>
        <ThemeButton onPress={onPress} text={buttonText} />
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  state: {
    alignItems: 'center',
    gap: 20,
    // The round button for adding must not cover the state's own button.
    paddingBottom: 100,
    paddingHorizontal: 40,
    paddingTop: 40,
  },
  picture: { height: 90, width: 120 },
  icon: { height: 60, tintColor: TEXT_DARK, width: 60 },
  // Without a width, a long word that the user has searched for would leave the screen.
  text: { ...TEXTS.text, lineHeight: 23, maxWidth: 400, textAlign: 'center', width: '100%' },
  button: { flexDirection: 'row', minHeight: 60 },
});
