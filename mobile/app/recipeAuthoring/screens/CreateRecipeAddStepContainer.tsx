import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { Tick } from '../../components/buttons/Tick';
import { ThemeTextInput } from '../../components/fields/ThemeTextInput';
import { send } from '../../core/graphql/send';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { WARNING_RED } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { CreationForm, CreationPage } from '../../productCreation/components/CreationPage';
import { CREATE_RECIPE_STEPS } from '../../productCreation/components/creationSteps';
import {
  ADD_RECIPE_DIRECTION_MUTATION,
  DELETE_RECIPE_DIRECTION_MUTATION,
  EDIT_RECIPE_DIRECTION_MUTATION,
} from '../../recipes/catalog/recipeAuthoringCatalog';
import { useRecipe } from '../../recipes/catalog/useRecipe';
import { IngredientEntryRow } from '../components/IngredientEntryRow';
import { useUnsentText } from '../unsentTexts';
import { useEntryForm } from '../useEntryForm';

const LONGEST_STEP = 500;

function findError(text: string) {
  if (text.length > LONGEST_STEP) {
    return `THE DESCRIPTION IS TOO LONG. ${text.length}/${LONGEST_STEP} CHARACTERS`;
  }
  return text.trim() ? undefined : 'YOU MUST PROVIDE SOME DESCRIPTION';
}

/** The form for adding or editing one step of a recipe, with the ingredients that it uses. */
export default function CreateRecipeAddStepContainer({
  navigation,
  route,
}: ScreenProps<'CreateRecipeAddStepContainer'>) {
  const { recipe: opened, itemToEdit, cameFromEdit } = route.params;
  const edited = itemToEdit?.node;
  const { recipe } = useRecipe(opened.id);
  const { text, write, forget } = useUnsentText(
    edited ? `step ${edited.id}` : `new step of ${opened.id}`,
    edited?.rawDirectionString ?? '',
  );
  const [textError, setTextError] = useState<string>();
  const [shownIds] = useState(() => edited?.ingredients?.edges.map(({ node }) => node.id) ?? []);
  const [usedIds, setUsedIds] = useState(shownIds);
  const stepCount = recipe?.recipedirectionSet.edges.length ?? 0;

  const leave = () =>
    navigation.replace('CreateRecipeStepsContainer', { recipe: opened, cameFromEdit });
  const { isSaving, finish } = useEntryForm(opened.id, leave, forget);

  const cancel = () => {
    forget();
    leave();
  };

  const toggle = (id: string) =>
    setUsedIds(ids => (ids.includes(id) ? ids.filter(used => used !== id) : [...ids, id]));

  const save = () => {
    const error = findError(text);
    setTextError(error);
    if (error) return;
    const variables = { recipeId: opened.id, recipeIngredientIds: usedIds };
    finish(() =>
      edited
        ? send(EDIT_RECIPE_DIRECTION_MUTATION, {
            ...variables,
            recipeDirectionId: edited.id,
            shownRecipeIngredientIds: shownIds,
            ...(text !== edited.rawDirectionString && { text }),
          })
        : send(ADD_RECIPE_DIRECTION_MUTATION, { ...variables, text }),
    );
  };
  const remove = (recipeDirectionId: string) =>
    finish(() =>
      send(DELETE_RECIPE_DIRECTION_MUTATION, { recipeDirectionId, recipeId: opened.id }),
    );

  return (
    <CreationPage
      backButtonText="CANCEL"
      goBack={cancel}
      onRightPress={save}
      progress={[CREATE_RECIPE_STEPS.DIRECTIONS]}
      rightButtonText="SAVE"
      rightLoading={isSaving}
      title={`Step ${stepCount + 1} of ${Math.max(stepCount, 1) + 1}`}
    >
      <CreationForm>
        <ThemeTextInput
          autoFocus={!edited}
          containerStyle={styles.field}
          error={!!textError}
          errorMessage={textError}
          errorUnderline
          limit={LONGEST_STEP}
          multiline
          name="STEP DESCRIPTION"
          onChangeText={typed => {
            write(typed);
            setTextError(undefined);
          }}
          placeholder="What needs to be done?"
          returnKeyType="done"
          submitBehavior="blurAndSubmit"
          value={text}
        />
        <Text style={styles.heading}>INGREDIENTS USED</Text>
        {recipe?.recipeingredientSet.edges.map(ingredient => {
          const isUsed = usedIds.includes(ingredient.node.id);
          return (
            <IngredientEntryRow
              ingredient={ingredient}
              key={ingredient.node.id}
              left={<Tick isSet={isUsed} />}
              onPress={() => toggle(ingredient.node.id)}
            />
          );
        })}
        {edited && (
          <ThemeButtonOutline
            color={WARNING_RED}
            onPress={() => remove(edited.id)}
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
