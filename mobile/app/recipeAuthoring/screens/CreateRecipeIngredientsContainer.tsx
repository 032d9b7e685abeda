import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { CreationForm, CreationPage } from '../../productCreation/components/CreationPage';
import { CREATE_RECIPE_STEPS } from '../../productCreation/components/creationSteps';
import type { RecipeIngredientEdge } from '../../recipes/catalog/recipesCatalog';
import { useRecipe } from '../../recipes/catalog/useRecipe';
import { EntryCount } from '../components/EntryCount';
import { IngredientEntryRow } from '../components/IngredientEntryRow';

/** Lets the user add and edit a recipe's ingredients one by one. */
export default function CreateRecipeIngredientsContainer({
  navigation,
  route,
}: ScreenProps<'CreateRecipeIngredientsContainer'>) {
  const { recipe: opened, cameFromEdit } = route.params;
  const { recipe, query } = useRecipe(opened.id);
  const ingredients = recipe?.recipeingredientSet.edges ?? [];

  const openForm = (itemToEdit?: RecipeIngredientEdge) => {
    const params = { recipe: recipe ?? opened, cameFromEdit, itemToEdit };
    navigation.replace('CreateRecipeAddIngredientContainer', params);
  };
  const goOn = () => {
    if (cameFromEdit) navigation.goBack();
    else if (recipe?.recipedirectionSet.edges.length) {
      navigation.navigate('CreateRecipeStepsContainer', { recipe });
    } else navigation.navigate('CreateRecipeAddStepContainer', { recipe: recipe ?? opened });
  };

  return (
    <CreationPage
      onNext={ingredients.length > 0 ? goOn : undefined}
      progress={[CREATE_RECIPE_STEPS.INGREDIENTS]}
      title={recipe?.title ?? 'Add Ingredients'}
    >
      <WhenKnown query={query}>
        {() => (
          <CreationForm>
            <EntryCount count={ingredients.length} word="INGREDIENT" />
            {ingredients.map(ingredient => (
              <IngredientEntryRow
                ingredient={ingredient}
                key={ingredient.node.id}
                onPress={() => openForm(ingredient)}
              />
            ))}
            <ThemeButtonOutline
              onPress={() => openForm()}
              style={{ marginTop: 20 }}
              text="+ Add an ingredient"
              wide
            />
          </CreationForm>
        )}
      </WhenKnown>
    </CreationPage>
  );
}
