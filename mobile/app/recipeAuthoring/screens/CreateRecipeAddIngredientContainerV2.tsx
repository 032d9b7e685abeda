import type { ScreenProps } from '../../core/navigation/routeParams';
import { ListStep } from '../components/ListStep';

export default function CreateRecipeAddIngredientContainerV2({
  navigation,
  route,
}: ScreenProps<'CreateRecipeAddIngredientContainerV2'>) {
  const { recipe, cameFromEdit } = route.params;
  return (
    <ListStep
      goBack={() => navigation.replace('CreateRecipeNameContainer', { recipe, cameFromEdit })}
      goOn={() => navigation.replace('CreateRecipeAddStepContainerV2', { recipe })}
      hint="Write each ingredient on its own line (e.g. 1/2 chopped celery). Optional: add section headers like #cake or #icing."
      list="ingredients"
      recipeId={recipe.id}
      title="Ingredient List"
    />
  );
}
