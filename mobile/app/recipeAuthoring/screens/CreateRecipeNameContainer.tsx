import { useState } from 'react';
import { Keyboard } from 'react-native';
import { ThemeTextInput } from '../../components/fields/ThemeTextInput';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { useIsOpen } from '../../components/sheets/useIsOpen';
import { Loading } from '../../components/waiting/Loading';
import { send } from '../../core/data/send';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { CreationForm, CreationPage } from '../../productCreation/components/CreationPage';
import { CREATE_RECIPE_STEPS } from '../../productCreation/components/creationSteps';
import {
  CREATE_RECIPE_MUTATION,
  EDIT_RECIPE_MUTATION,
} from '../../recipes/catalog/recipeAuthoringCatalog';
import { useUnsentText } from '../unsentTexts';

const LONGEST_TITLE = 50;

/** Saves the title and returns the recipe's id. Without `recipeId`, it creates a recipe. */
async function saveTitle(title: string, recipeId?: string) {
  if (!recipeId) return (await send(CREATE_RECIPE_MUTATION, { title }))?.recipe?.id;
  return (await send(EDIT_RECIPE_MUTATION, { recipeId, title })) && recipeId;
}

/**
 * The first step of a new recipe, which asks for its name. It can also rename an existing recipe.
 */
export default function CreateRecipeNameContainer({
  navigation,
  route,
}: ScreenProps<'CreateRecipeNameContainer'>) {
  const { recipe, cameFromEdit } = route.params ?? {};
  const title = useUnsentText(`title ${recipe?.id ?? 'new'}`, recipe?.title ?? '');
  const [titleError, setTitleError] = useState<string>();
  const [isSaving, setSaving] = useState(false);
  const isOpen = useIsOpen();

  const write = (text: string) => {
    title.write(text);
    setTitleError(undefined);
  };

  const save = useOneAtATime(async () => {
    const { text } = title;
    if (text.length > LONGEST_TITLE) {
      setTitleError(`RECIPE NAME IS TOO LONG. ${text.length}/${LONGEST_TITLE} CHARACTERS`);
      return;
    }
    Keyboard.dismiss();
    setSaving(true);
    // What the user hasn't changed isn't sent, because somebody else may have.
    const id = recipe && !title.unsent ? recipe.id : await saveTitle(text, recipe?.id);
    setSaving(false);
    if (!id) return;
    title.forget();
    if (!isOpen.current) return;
    if (cameFromEdit) navigation.goBack();
    else {
      const named = { ...recipe, id, title: text.trim() };
      navigation.replace('CreateRecipeAddIngredientContainerV2', { recipe: named });
    }
  });

  const leave = () => {
    title.forget();
    navigation.goBack();
  };

  return (
    <CreationPage
      goBack={leave}
      onNext={isSaving ? undefined : save}
      onRightPress={save}
      progress={[CREATE_RECIPE_STEPS.RECIPE_NAME]}
      rightButtonText="SAVE"
      rightLoading={isSaving}
      title="Create a Recipe"
    >
      {isSaving ? (
        <Loading />
      ) : (
        <CreationForm>
          <ThemeTextInput
            autoCapitalize="words"
            autoFocus
            clearButton
            error={!!titleError}
            errorMessage={titleError}
            errorUnderline
            limit={LONGEST_TITLE}
            name="RECIPE NAME"
            onChangeText={write}
            onClearInput={() => write('')}
            onSubmitEditing={save}
            placeholder="E.g. Chicken Pot Pie"
            returnKeyType="done"
            value={title.text}
          />
        </CreationForm>
      )}
    </CreationPage>
  );
}
