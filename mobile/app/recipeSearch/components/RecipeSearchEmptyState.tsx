import { NavigationService } from '../../core/navigation/navigationService';
import { EmptyState } from './EmptyState';

const AddToPantryFirst = () => (
  <EmptyState
    buttonText="GO TO MY PANTRY"
    onPress={() => NavigationService.navigate('PurchaseSearchContainer')}
    picture={require('../../../assets/icons/plan/add-to-pantry-apple.png')}
    text={
      'Cook Now will show you recipes you can cook with the ingredients in your Pantry.\n\nAdd some ingredients to your pantry to see recipes here'
    }
  />
);

type Props = {
  cookNowFilter?: boolean;
  submittedSearchQuery: string;
  filterCount: number;
  /** Turns off the filter for recipes that can be cooked now. */
  toggleCookNow?: () => void;
};

/** Shown instead of a search's results when there are none. It explains why, and offers help. */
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
    return (
      <EmptyState picture={dishes} text="There aren't any recipes matching the applied filters." />
    );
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
    <EmptyState
      buttonText="SEARCH ALL RECIPES"
      onPress={toggleCookNow}
      picture={dishes}
      text={text}
    />
  ) : (
    <EmptyState picture={dishes} text={text} />
  );
}
