import type { ScreenProps } from '../../core/navigation/routeParams';
import { ListStep } from '../components/ListStep';

export default function CreateRecipeAddStepContainerV2({
  navigation,
  route,
}: ScreenProps<'CreateRecipeAddStepContainerV2'>) {
  const { recipe, cameFromEdit } = route.params;
  return (
    <ListStep
      goBack={() =>
        navigation.replace('CreateRecipeAddIngredientContainerV2', { recipe, cameFromEdit })
      }
      goOn={() => navigation.replace('CreateRecipeUploadImagesContainer', { recipe })}
      hint="Write each direction on its own line. Optional: add section headers like #Preparetion or #Toppings and Baking."
      list="directions"
      recipeId={recipe.id}
      title="Direction List"
    />
  );
}
