import type { ImageSourcePropType } from 'react-native';
import { EmptyState } from './EmptyState';

export type OpenedCollection = {
  id?: string;
  name: string;
  recipeCount?: number;
  hiddenRecipeCount?: number;
  isDefault?: boolean;
};

type Search = {
  /** Missing when all collections are searched together. */
  collection?: OpenedCollection;
  cookNowFilter: boolean;
  filterCount: number;
  submittedSearchQuery: string;
};

/** Explains how recipes get into the collections that every household has. */
const EXPLANATIONS: Record<string, { picture: ImageSourcePropType; text: string } | undefined> = {
  Cooked: {
    picture: require('../../../assets/icons/fire-white.png'),
    text: 'Press “I COOKED THIS” on a recipe to remove the ingredients used in the recipe from your pantry',
  },
  Remixed: {
    picture: require('../../../assets/icons/recipe/remix-recipe.png'),
    text: 'Remix a recipe to make your own version and edit its ingredients and directions',
  },
  Imported: {
    picture: require('../../../assets/icons/recipe/import.png'),
    text: 'Import recipes from websites or blogs by copying the recipe URL and pasting it into Larderix',
  },
  Created: {
    picture: require('../../../assets/icons/edit-thinner.png'),
    text: 'Write your own custom recipes and use them with the pantry, shopping list and meal planner',
  },
  Shopped: {
    picture: require('../../../assets/icons/shop-thinner.png'),
    text: 'Add recipes to your meal plan or shopping list to buy the ingredients you need to cook them',
  },
};

const ALL_SAVES = 'All Saves';

const isExplained = ({
  recipeCount = 0,
  hiddenRecipeCount = 0,
  isDefault,
  name,
}: OpenedCollection) => recipeCount + hiddenRecipeCount === 0 && isDefault && name !== ALL_SAVES;

/** Explains why a search or filter found no recipes in the household's collections. */
export function describeNothingFound(search: Search) {
  const { collection, cookNowFilter, filterCount, submittedSearchQuery } = search;
  const which = collection?.id ? 'this' : 'any';
  const quoted = `"${submittedSearchQuery}"`;
  if (cookNowFilter && filterCount === 0) {
    const cookNow = `There aren’t any recipes ${which} collection that you can Cook Now`;
    return submittedSearchQuery
      ? `${cookNow} matching ${quoted}`
      : `${cookNow} with your pantry ingredients`;
  }
  const parts = submittedSearchQuery
    ? [
        `There aren't any recipes in ${which} collection matching ${quoted}`,
        filterCount > 0 && 'with the applied filters',
      ]
    : [`There aren’t any recipes in ${which} collection matching the applied filters`];
  return [...parts, cookNowFilter && 'you can Cook Now'].filter(Boolean).join(' ');
}

type Props = Search & { toggleCookNow: () => void; searchAllRecipes: () => void };

/** Shown instead of an empty collection. It explains why there are no recipes, and offers help. */
export function EmptyCollection({ toggleCookNow, searchAllRecipes, ...search }: Props) {
  const { collection, cookNowFilter, filterCount, submittedSearchQuery } = search;
  if (collection && isExplained(collection)) {
    return <EmptyState isIcon text="" {...EXPLANATIONS[collection.name]} />;
  }
  if (!cookNowFilter && filterCount === 0 && !submittedSearchQuery) {
    return (
      <EmptyState
        isIcon
        picture={require('../../../assets/icons/recipe/label.png')}
        text="Use the save button to add recipes to this collection"
      />
    );
  }
  return (
    <EmptyState
      buttonText={cookNowFilter ? 'TURN OFF COOK NOW' : 'SEARCH ALL RECIPES'}
      onPress={cookNowFilter ? toggleCookNow : searchAllRecipes}
      picture={require('../../../assets/icons/recipe/dishes.png')}
      text={describeNothingFound(search)}
    />
  );
}
