import { StyleSheet, Text } from 'react-native';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { Tick } from '../../components/buttons/Tick';
import { ThemeTextInput } from '../../components/fields/ThemeTextInput';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { WARNING_RED } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { CreationForm, CreationPage } from '../../productCreation/components/CreationPage';
import { CREATE_RECIPE_STEPS } from '../../productCreation/components/creationSteps';
import { useRecipe } from '../../recipes/catalog/useRecipe';
import { IngredientEntryRow } from '../components/IngredientEntryRow';
import { LONGEST_STEP, useStepForm } from '../useStepForm';

/** The form for adding or editing one step of a recipe, with the ingredients that it uses. */
export default function CreateRecipeAddStepContainer({
  navigation,
  route,
}: ScreenProps<'CreateRecipeAddStepContainer'>) {
  const { recipe: opened, itemToEdit, cameFromEdit } = route.params;
  const edited = itemToEdit?.node;
  const { recipe } = useRecipe(opened.id);
  const leave = () =>
    navigation.replace('CreateRecipeStepsContainer', { recipe: opened, cameFromEdit });
  const form = useStepForm(opened.id, edited, leave);
  const stepCount = recipe?.recipedirectionSet.edges.length ?? 0;

  return (
    <CreationPage
      backButtonText="CANCEL"
      goBack={form.cancel}
      onRightPress={form.save}
      progress={[CREATE_RECIPE_STEPS.DIRECTIONS]}
      rightButtonText="SAVE"
      rightLoading={form.isSaving}
      title={`Step ${stepCount + 1} of ${Math.max(stepCount, 1) + 1}`}
    >
      <CreationForm>
        <ThemeTextInput
          autoFocus={!edited}
          containerStyle={styles.field}
          error={!!form.textError}
          errorMessage={form.textError}
          errorUnderline
          limit={LONGEST_STEP}
          multiline
          name="STEP DESCRIPTION"
          onChangeText={form.write}
          placeholder="What needs to be done?"
          returnKeyType="done"
          submitBehavior="blurAndSubmit"
          value={form.text}
        />
        <Text style={styles.heading}>INGREDIENTS USED</Text>
        {recipe?.recipeingredientSet.edges.map(ingredient => (
          <IngredientEntryRow
            ingredient={ingredient}
            key={ingredient.node.id}
            left={<Tick isSet={form.usedIds.includes(ingredient.node.id)} />}
            onPress={() => form.toggleIngredient(ingredient.node.id)}
          />
        ))}
        {edited && (
          <ThemeButtonOutline
            color={WARNING_RED}
            onPress={form.remove}
            style={styles.delete}
            text="Delete Step"
            wide
          />
        )}
      </CreationForm>
    </CreationPage>
  );
}

const styles = StyleSheet.create({
  field: { marginBottom: 30 },
  heading: TEXTS.group,
  delete: { marginTop: 30 },
});
