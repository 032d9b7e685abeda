import { UserReviews } from '../../reviews/components/UserReviews';
import type { RecipeLayoutProps } from '../recipeLayout';
import { RecipeDirections } from './RecipeDirections';
import { RecipeIngredientsContainer } from './RecipeIngredientsContainer';
import { RecipeNutrition } from './RecipeNutrition';

export function RecipeTabContent(props: RecipeLayoutProps) {
  const { ingredients, servings, loading, actions, openTab } = props;
  switch (props.tabs.currentTab) {
    case 'INGREDIENTS':
      return (
        <RecipeIngredientsContainer
          addToShoppingList={actions.addToShoppingList}
          ingredients={ingredients}
          loading={loading}
          onViewDirections={() => openTab('DIRECTIONS')}
          servings={servings}
        />
      );
    case 'DIRECTIONS':
      return (
        <RecipeDirections
          checkedSteps={props.checkedSteps}
          checkUncheckStep={props.checkUncheckStep}
          ingredients={ingredients}
          navToRecipeWebview={actions.openSource}
          servings={servings}
        />
      );
    case 'NUTRITION':
      return <RecipeNutrition recipe={props.recipe} />;
    case 'RATINGS':
      return <UserReviews emptyText recipe={props.recipe} recipeId={props.recipe.id} />;
    default:
      return null;
  }
}
