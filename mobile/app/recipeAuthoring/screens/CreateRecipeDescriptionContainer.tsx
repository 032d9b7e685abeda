import { useState } from 'react';
import { Keyboard } from 'react-native';
import { ThemeTextInput } from '../../components/fields/ThemeTextInput';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { useIsOpen } from '../../components/sheets/useIsOpen';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { readNow, refetchQuerySilent } from '../../core/data/read';
import { request } from '../../core/data/send';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { expectSuccess, showFailure } from '../../core/toast/failures';
import { CreationForm, CreationPage } from '../../productCreation/components/CreationPage';
import { EDIT_RECIPE_MUTATION } from '../../recipes/catalog/recipeAuthoringCatalog';
import { RECIPE_QUERY } from '../../recipes/catalog/recipesCatalog';
import { useRecipe } from '../../recipes/catalog/useRecipe';
import { leaveRecipe } from '../../recipes/leaveRecipe';
import { openAboveMyRecipes } from '../../recipes/openMyRecipes';
import { LostRecipe } from '../components/LostRecipe';
import { saveSharedText } from '../saveSharedText';
import { useUnsentText } from '../unsentTexts';

const LONGEST_NOTE = 500;

function useDescription(id: string) {
  const { recipe, query } = useRecipe(id);
  const { unsent, keep, ...note } = useUnsentText(`description ${id}`, recipe?.description ?? '');

  /** Resolves to whether the text is saved; rejects after an error. */
  async function save() {
    // An empty text isn't sent, so the recipe keeps its former description.
    if (unsent?.text) {
      const { recipe: now } = await readNow(RECIPE_QUERY, { id });
      const send = async (description: string) => {
        const variables = { recipeId: id, description };
        expectSuccess(await request(EDIT_RECIPE_MUTATION, variables));
      };
      const theirs = now?.description ?? '';
      if (!(await saveSharedText({ unsent, theirs, send, keep }))) return false;
      await refetchQuerySilent(RECIPE_QUERY, { id });
    }
    note.forget();
    return true;
  }

  return { ...note, save, recipe, query };
}

/** The last step of writing a recipe, in which the user adds a description. */
export default function CreateRecipeDescriptionContainer({
  navigation,
  route,
}: ScreenProps<'CreateRecipeDescriptionContainer'>) {
  const { recipe: opened, cameFromEdit } = route.params;
  const { recipe, query, text, write, save } = useDescription(opened.id);
  const [noteError, setNoteError] = useState<string>();
  const [isSaving, setSaving] = useState(false);
  const isOpen = useIsOpen();

  const change = (note: string) => {
    write(note);
    setNoteError(undefined);
  };

  const goOn = useOneAtATime(async () => {
    if (text.length > LONGEST_NOTE) {
      setNoteError(`THE DESCRIPTION IS TOO LONG. ${text.length}/${LONGEST_NOTE} CHARACTERS`);
      return;
    }
    Keyboard.dismiss();
    setSaving(true);
    const isSaved = await save().catch(showFailure);
    setSaving(false);
    if (!isSaved || !isOpen.current) return;
    if (cameFromEdit) navigation.goBack();
    else {
      leaveRecipe(opened.id);
      openAboveMyRecipes(['EditRecipeContainer', { recipe: opened, hideTabNav: true }]);
    }
  });

  if (recipe === null) return <LostRecipe goBack={navigation.goBack} recipe={opened} />;
  return (
    <CreationPage
      onNext={isSaving ? undefined : goOn}
      onRightPress={goOn}
      rightButtonText="SAVE"
      rightLoading={isSaving}
      title={recipe?.title ?? ''}
    >
      <WhenKnown query={query}>
        {() => (
          <CreationForm>
            <ThemeTextInput
              autoFocus
              clearButton
              error={!!noteError}
              errorMessage={noteError}
              errorUnderline
              limit={LONGEST_NOTE}
              multiline
              name="CHEF’S NOTE"
              numberOfLines={6}
              onChangeText={change}
              onClearInput={() => change('')}
              placeholder="What do you love about this recipe?"
              value={text}
            />
          </CreationForm>
        )}
      </WhenKnown>
    </CreationPage>
  );
}
