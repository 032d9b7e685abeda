import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { useIsOpen } from '../../components/sheets/useIsOpen';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { showFailure } from '../../core/toast/failures';
import type { RecipeListName } from '../recipeLists';
import { useRecipeList } from '../useRecipeList';
import { ListField } from './ListField';
import { LostRecipe } from './LostRecipe';

type Props = {
  recipeId: string;
  list: RecipeListName;
  title: string;
  hint: string;
  goBack: () => void;
  goOn: () => void;
};

/**
 * The step of writing a recipe in which the user enters all ingredients, or all directions, as one
 * text.
 */
export function ListStep({ recipeId, list, title, hint, goBack, goOn }: Props) {
  const { query, recipe, text, write, save } = useRecipeList(recipeId, list);
  const [isSaving, setSaving] = useState(false);
  const isOpen = useIsOpen();

  const next = useOneAtATime(async () => {
    Keyboard.dismiss();
    setSaving(true);
    const isSaved = await save().catch(showFailure);
    setSaving(false);
    if (isSaved && isOpen.current) goOn();
  });

  if (recipe === null) return <LostRecipe goBack={goBack} recipe={{ id: recipeId }} />;
  return (
    <View style={styles.screen}>
      <SimpleHeader
        goBack={goBack}
        onRightPress={next}
        rightButtonDisabled={!recipe}
        rightButtonText="SAVE"
        rightLoading={isSaving}
        title={title}
      />
      {isSaving ? (
        <Loading />
      ) : (
        <WhenKnown query={query}>
          {() => (
            <ListField
              autoFocus={!text.trim()}
              hint={hint}
              label={title}
              onChangeText={write}
              onNext={next}
              text={text}
            />
          )}
        </WhenKnown>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
