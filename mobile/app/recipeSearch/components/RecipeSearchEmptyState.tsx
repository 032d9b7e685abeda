import { Image, type ImageSourcePropType, StyleSheet, Text, View } from 'react-native';
import { ThemeButton } from '../../components/common/ThemeButton';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXT_DARK } from '../../core/theme/colors';

type StateProps = {
  picture: ImageSourcePropType;
  text: string;
  buttonText?: string;
  onPress?: () => void;
};

const State = ({ picture, text, buttonText, onPress }: StateProps) => (
  <View style={styles.state}>
    <Image resizeMode="contain" source={picture} style={styles.picture} />
    <Text style={styles.text}>{text}</Text>
    {!!buttonText && (
      <View style={styles.button}>
        <ThemeButton onPress={onPress} text={buttonText} />
      </View>
    )}
  </View>
);

const AddToPantryFirst = () => (
  <State
    buttonText="GO TO MY PANTRY"
    onPress={() => NavigationService.navigate('PurchaseSearchContainer')}
    picture={require('../../../assets/icons/plan/add-to-pantry-apple.png')}
    text={
      'Cook Now will show you recipes you can cook with the ingredients in your Pantry.\n\nAdd some ingredients to your pantry to see recipes here'
    }
  />
);

type Props = {
  cookNowFilter: boolean;
  submittedSearchQuery: string;
  filterCount: number;
  /** Turns cook-now off. */
  toggleCookNow: () => void;
};

/** In place of a search's results when there are none: why, and what would help. */
export function RecipeSearchEmptyState({
  cookNowFilter,
  submittedSearchQuery,
  filterCount,
  toggleCookNow,
}: Props) {
  if (!submittedSearchQuery && filterCount === 0) {
    return cookNowFilter ? <AddToPantryFirst /> : null;
  }
  const dishes = require('../../../assets/icons/recipe/dishes.png');
  if (!cookNowFilter && !submittedSearchQuery) {
    return <State picture={dishes} text="There aren't any recipes matching the applied filters." />;
  }
  const text = [
    "There aren't any recipes",
    cookNowFilter && 'you can Cook Now',
    submittedSearchQuery && `matching "${submittedSearchQuery}"`,
    filterCount > 0 && 'with the applied filters',
  ]
    .filter(Boolean)
    .join(' ');
  return cookNowFilter ? (
    <State buttonText="SEARCH ALL RECIPES" onPress={toggleCookNow} picture={dishes} text={text} />
  ) : (
    <State picture={dishes} text={text} />
  );
}

const styles = StyleSheet.create({
  state: { alignItems: 'center', gap: 20, paddingHorizontal: 40, paddingVertical: 40 },
  picture: { height: 90, width: 120 },
  text: {
    color: TEXT_DARK,
    fontFamily: 'Lato',
    fontSize: 16,
    lineHeight: 23,
    maxWidth: 400,
    textAlign: 'center',
  },
  button: { flexDirection: 'row', height: 60 },
});
