import { Component } from 'react';
import {
  Animated,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { connect } from 'react-redux';
import { CustomImage } from '../../components/common/CustomImage';
import { Explanation } from '../../components/common/Explanation';
import { SimpleHeader } from '../../components/common/SimpleHeader';
import { ThemeButton } from '../../components/common/ThemeButton';
import { updateHouseholdSetting } from '../../core/actions/settingsActions';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { AppColors, GROUND_GRAY, LINE_GRAY, TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { type WithUserQuery, withUserQuery } from '../../core/user/useUser';
import { BUCKET_URL } from '../../core/utils/images';
import { triggerHapticFeedback } from '../../platform/haptics';
import { PLATFORM_LOOK } from '../../platform/look';
import { MAX_MOBILE_WIDTH } from '../../platform/screenLimits';
import { LevelSlider } from '../components/LevelSlider';
import { DEFAULT_SUBSTITUTION_LEVEL } from '../substitutionLevels';

type Props = ScreenProps<'SubstitutionSettingsContainer'> &
  WithUserQuery & { updateHouseholdSetting: typeof updateHouseholdSetting };

type State = { householdSubstitutionLevel: number; isCollapsed: boolean };

const LEVEL_NAMES: Record<number, string> = {
  1: 'Exact Matches Only',
  2: 'Close Matches',
  3: 'Broad Matches',
  4: 'Stretch Matches',
};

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

const LEVEL_HEIGHT = 26;
const HINT_HEIGHT = 20;

const colorOf = (level: number) => AppColors.substitutionColors[level];

/**
 * Sets how much a product may differ from what a recipe asks for. The choice is saved when the user
 * leaves.
 */
export class SubstitutionSettingsContainer extends Component<Props, State> {
  /**
   * If the user hasn't changed the level, nothing is saved, because another member may have changed
   * it in the meantime.
   */
  private levelAtOpening = this.props.userQuery.data?.me?.household?.substitutionLevel;

  state: State = {
    householdSubstitutionLevel: this.levelAtOpening || DEFAULT_SUBSTITUTION_LEVEL,
    isCollapsed: false,
  };

  /** 1 while the texts above the list are visible, 0 while they are collapsed. */
  private collapse = new Animated.Value(1);
  private stopListening?: () => void;

  componentDidMount() {
    // Also runs for the back gesture, the phone's back button and the browser's.
    this.stopListening = this.props.navigation.addListener('beforeRemove', this.save);
  }

  componentWillUnmount() {
    this.stopListening?.();
  }

  private save = () => {
    const { householdSubstitutionLevel: value } = this.state;
    if (value === this.levelAtOpening) return;
    this.props.updateHouseholdSetting({ name: 'substitutionLevel', value });
  };

  private onUpdateSubstitutionLevel = (level: number) => {
    if (level === this.state.householdSubstitutionLevel) return;
    this.setState({ householdSubstitutionLevel: level });
    triggerHapticFeedback();
  };

  private handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const isCollapsed = nativeEvent.contentOffset.y > 1;
    if (isCollapsed === this.state.isCollapsed) return;
    this.setState({ isCollapsed });
    Animated.timing(this.collapse, {
      toValue: isCollapsed ? 0 : 1,
      duration: 300,
      useNativeDriver: false,
    }).start();
  };

  private folding = (height: number) => ({
    height: this.collapse.interpolate({ inputRange: [0, 1], outputRange: [0, height] }),
    opacity: this.collapse,
  });

  private renderExample = ({ level, picture, title, description }: (typeof EXAMPLES)[number]) => {
    const isChosen = level === this.state.householdSubstitutionLevel;
    return (
      <View key={level} style={styles.example}>
        <CustomImage
          resizeMode="contain"
          source={{ uri: `${BUCKET_URL}assets/settings/substitutions/${picture}` }}
          style={styles.picture}
        />
        <Text accessibilityRole="header" style={[styles.exampleTitle, { color: colorOf(level) }]}>
          {title}
        </Text>
        <Explanation style={styles.description}>{description}</Explanation>
        <ThemeButton
          disabled={isChosen}
          onPress={() => this.onUpdateSubstitutionLevel(level)}
          style={[styles.button, isChosen && styles.chosen]}
          text={`${isChosen ? 'Max substitution level is' : 'Set max level to'} ${title}`}
          textStyle={isChosen && styles.chosenText}
          wide
        />
      </View>
    );
  };

  render() {
    const { householdSubstitutionLevel: level } = this.state;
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
              // Where the slider shows numbers, this text can collapse.
              PLATFORM_LOOK.hasNumberedSlider && this.folding(LEVEL_HEIGHT),
            ]}
          >
            {LEVEL_NAMES[level]}
          </Animated.Text>
          <LevelSlider colorOf={colorOf} level={level} onChange={this.onUpdateSubstitutionLevel} />
          <Animated.Text style={[styles.hint, this.folding(HINT_HEIGHT)]}>
            Slide to select your max substition level
          </Animated.Text>
        </View>
        <ScrollView
          contentContainerStyle={styles.list}
          onScroll={this.handleScroll}
          scrollEventThrottle={16}
        >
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
          {EXAMPLES.map(this.renderExample)}
        </ScrollView>
      </View>
    );
  }
}

export default connect(null, { updateHouseholdSetting })(
  withUserQuery(SubstitutionSettingsContainer),
);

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
    height: LEVEL_HEIGHT,
    lineHeight: LEVEL_HEIGHT,
    marginTop: 2,
    textAlign: 'center',
  },
  hint: { ...TEXTS.note, lineHeight: HINT_HEIGHT, textAlign: 'center' },
  list: {
    alignSelf: 'center',
    maxWidth: MAX_MOBILE_WIDTH,
    padding: 20,
    paddingBottom: 60,
    width: '100%',
  },
  title: { ...TEXTS.title, textAlign: 'center' },
  text: { alignSelf: 'center', marginTop: 10 },
  example: { alignItems: 'center', marginTop: 40 },
  picture: { aspectRatio: 376 / 200, maxWidth: 376, width: '100%' },
  exampleTitle: { fontFamily: 'Lato-Bold', fontSize: 18, marginTop: 14 },
  description: { marginTop: 6 },
  button: { marginTop: 16, maxWidth: 376 },
  chosen: { backgroundColor: GROUND_GRAY },
  chosenText: { color: TEXT_SOFT },
});
