/*
 * Lets the user pick the household's maximum substitution level, by the slider or by the examples
 * below it. Both controls share one level and one setter from useSubstitutionLevel, which keeps a
 * choice on the screen and saves it only on leaving. Scrolling the examples folds the texts around
 * the slider to make room, driven by useFoldingTexts.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import {
  Animated,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { Explanation } from '../../components/sheets/Explanation';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { AppColors, LINE_GRAY } from '../../core/theme/colors';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { changeSettings } from '../../core/user/changeSettings';
import { knownUser } from '../../core/user/currentUser';
import { useUser } from '../../core/user/useUser';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';
import { textScale } from '../../platform/screen/textScale';
import { appState } from '../../platform/services/appState';
import { LevelSlider } from '../components/LevelSlider';
import { SubstitutionExamples } from '../components/SubstitutionExamples';
import { DEFAULT_SUBSTITUTION_LEVEL } from '../substitutionLevels';

const LEVEL_NAMES: Record<number, string> = {
  1: 'Exact Matches Only',
  2: 'Close Matches',
  3: 'Broad Matches',
  4: 'Stretch Matches',
};

/**
 * These heights serve both as line height and as the unfolded maximum, so one line fits exactly.
 * Changing the style alone would cut the text off.
 */
const LEVEL_HEIGHT = 26;
const HINT_HEIGHT = 20;

const colorOf = (level: number) => AppColors.substitutionColors[level];

/**
 * Returns the household's level or, once the user has chosen another one, theirs. It is saved when
 * they leave the screen, also for another tab or application.
 */
function useSubstitutionLevel({ navigation }: ScreenProps<'SubstitutionSettingsContainer'>) {
  const stored = useUser()?.household?.substitutionLevel;
  const [chosenLevel, setChosenLevel] = useState<number>();
  // The choice comes first. Without one, the stored level counts, and a stored 0 or null gives way
  // to the default.
  const level = chosenLevel ?? (stored || DEFAULT_SUBSTITUTION_LEVEL);

  // The effect below subscribes once per navigation object, but an effect event sees the level of
  // the latest render. A plain closure would save the level from when the screen was opened.
  const save = useEffectEvent(() => {
    // The stored level may be known already, although the screen hasn't been drawn with it.
    if (level === knownUser()?.household?.substitutionLevel) return;
    // Also reached without a choice when no level was stored: the default on screen differs from
    // null and is saved as shown.
    changeSettings('household', { substitutionLevel: level });
    // The screen may stay below another tab, and then shows what others choose.
    setChosenLevel(undefined);
  });
  useEffect(() => {
    // Leaving can trigger more than one of these. The comparison in save makes the later calls
    // harmless once the stored level matches.
    const ends = [
      // Also for the back gesture, the phone's back button and the browser's.
      navigation.addListener('beforeRemove', save),
      navigation.addListener('blur', save),
      appState.onChange(state => state === 'background' && save()),
    ];
    // Without this, listeners of a closed screen would go on saving.
    return () => {
      for (const end of ends) end();
    };
  }, [navigation]);

  const choose = (chosen: number) => {
    // Pressing the level already shown is no choice: it gives no haptic feedback, and the screen
    // goes on following the stored level.
    if (chosen === level) return;
    setChosenLevel(chosen);
    triggerHapticFeedback();
  };
  return [level, choose] as const;
}

/** The texts around the slider fold up while the list below them is scrolled. */
function useFoldingTexts() {
  const [isFolded, setFolded] = useState(false);
  // The initial function runs only once, so the same animated value lasts through all renders. A
  // new one each time would break off a running animation.
  const [visibility] = useState(() => new Animated.Value(1));
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const folds = nativeEvent.contentOffset.y > 1;
    // Scroll events come many times a second. Only crossing the threshold of 1 starts an
    // animation: offsets 0, 5 and 40 fold the texts once.
    if (folds === isFolded) return;
    setFolded(folds);
    // The native driver can't animate layout properties such as maxHeight, so this runs in
    // JavaScript.
    Animated.timing(visibility, {
      toValue: folds ? 0 : 1,
      duration: 300,
      useNativeDriver: false,
    }).start();
  };
  // Larger letters make lines both taller and more numerous, hence the square: a height of 20 at a
  // text scale of 1.5 allows 20 × 2.25 = 45. At visibility 0 the text takes up no height.
  const folding = (height: number) => ({
    // Larger letters also need more lines.
    maxHeight: visibility.interpolate({
      inputRange: [0, 1],
      outputRange: [0, height * textScale ** 2],
    }),
    opacity: visibility,
  });
  return { onScroll, folding };
}

/** Sets how much a product may differ from what a recipe asks for. */
export default function SubstitutionSettingsContainer(
  screen: ScreenProps<'SubstitutionSettingsContainer'>,
) {
  const [level, chooseLevel] = useSubstitutionLevel(screen);
  const { onScroll, folding } = useFoldingTexts();
  return (
    <View style={styles.screen}>
      <SimpleHeader title="Substitution Settings" />
      <View style={styles.panel}>
        <Text style={styles.introduction}>
          {level === 1 ? 'Substitutions are turned off' : 'Substitutions are enabled up to'}
        </Text>
        <Animated.Text
          style={[
            styles.level,
            { color: colorOf(level) },
            // Where the slider shows numbers, this text can fold up.
            PLATFORM_STYLES.hasNumberedSlider && folding(LEVEL_HEIGHT),
          ]}
        >
          {LEVEL_NAMES[level]}
        </Animated.Text>
        <LevelSlider colorOf={colorOf} level={level} onChange={chooseLevel} />
        <Animated.Text style={[styles.hint, folding(HINT_HEIGHT)]}>
          Slide to select your max substition level
        </Animated.Text>
      </View>
      <ScrollView contentContainerStyle={styles.list} onScroll={onScroll} scrollEventThrottle={16}>
        <Text accessibilityRole="header" style={styles.title}>
          What are Substitutions?
        </Text>
        <Explanation style={styles.text}>
          Larderix will recommend products in your pantry that can be substituted for a recipe
          ingredient you are missing.
        </Explanation>
        <Explanation style={styles.text}>
          See examples for each substitution level below.
        </Explanation>
        <SubstitutionExamples chosenLevel={level} onChoose={chooseLevel} />
      </ScrollView>
    </View>
  );
}

/**
 * The line heights of level and hint must match the values given to folding above.
 */
const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  panel: {
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    paddingBottom: 12,
    paddingHorizontal: 20,
    paddingTop: 8,
  },
  introduction: { ...TEXTS.text, textAlign: 'center' },
  level: {
    fontFamily: 'Lato-Bold',
    fontSize: 20,
    lineHeight: LEVEL_HEIGHT,
    marginTop: 2,
    textAlign: 'center',
  },
  hint: { ...TEXTS.note, lineHeight: HINT_HEIGHT, textAlign: 'center' },
  list: { ...COLUMN, padding: 20, paddingBottom: 60 },
  title: { ...TEXTS.title, textAlign: 'center' },
  text: { alignSelf: 'center', marginTop: 10 },
});
