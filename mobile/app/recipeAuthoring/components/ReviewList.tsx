import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { Explanation } from '../../components/sheets/Explanation';
import { offerToLeaveUnsaved } from '../../components/sheets/offerToLeaveUnsaved';
import { useIsOpen } from '../../components/sheets/useIsOpen';
import { Loading } from '../../components/waiting/Loading';
import { logError } from '../../core/logging/log';
import { reasonOf } from '../../core/toast/failures';
import { MissingIngredientsNote } from '../../recipes/components/MissingIngredientsNote';
import type { RecipeListName } from '../recipeLists';
import { useRecipeList } from '../useRecipeList';
import { DoubtfulLinesNote } from './DoubtfulLinesNote';
import { ListField } from './ListField';
import { LostRecipe } from './LostRecipe';

type Props = {
  recipeId: string;
  list: RecipeListName;
  title: string;
  /** The list belongs to a finished recipe, not to one that was just imported. */
  isEditing?: boolean;
  isFirst?: boolean;
  hints: { filled: string; empty: string };
  unreadable: string;
  goBack: () => void;
  goOn: () => void;
};

const UNREACHED =
  'There was a problem connecting to the server. Please check your connection and try again.';

/**
 * Returns the message for a failed save: the text could not be understood, or the back end could
 * not be reached.
 */
function explain(error: unknown, unreadable: string) {
  const reason = reasonOf(error);
  if (reason === undefined) return UNREACHED;
  return reason && !reason.startsWith('Failed to parse') ? reason : unreadable;
}

type FailureProps = { message: string; onRetry: () => void };

const Failure = ({ message, onRetry }: FailureProps) => (
  <View style={styles.screen}>
    <SimpleHeader iconName="close" />
    <View style={styles.failure}>
      <Explanation>{message}</Explanation>
      <ThemeButton onPress={onRetry} text="Retry" wide />
    </View>
  </View>
);

/** Lets the user correct an imported recipe's ingredients or directions before it is published. */
export function ReviewList({ recipeId, list, title, hints, unreadable, ...props }: Props) {
  const { isEditing, isFirst, goBack, goOn } = props;
  const { query, recipe, text, isEmpty, isChanged, write, forget, save } = useRecipeList(
    recipeId,
    list,
  );
  const [failure, setFailure] = useState<unknown>();
  const [isSaving, setSaving] = useState(false);
  const isOpen = useIsOpen();
  const isUnreached = !query.data && !!query.error;

  const next = useOneAtATime(async () => {
    Keyboard.dismiss();
    setSaving(true);
    try {
      const isSaved = await save();
      if (isSaved && isOpen.current) goOn();
    } catch (error) {
      logError(error);
      setFailure(error);
    }
    setSaving(false);
  });

  const leave = async () => {
    if (isEditing && isChanged) {
      if (!(await offerToLeaveUnsaved())) return;
      forget();
    }
    goBack();
  };

  if (recipe === null) return <LostRecipe goBack={goBack} recipe={{ id: recipeId }} />;
  if (isUnreached) return <Failure message={UNREACHED} onRetry={query.refetch} />;
  if (failure) {
    const message = explain(failure, unreadable);
    return <Failure message={message} onRetry={() => setFailure(undefined)} />;
  }
  return (
    <View style={styles.screen}>
      <SimpleHeader
        goBack={leave}
        iconName={isFirst && !isEditing ? 'close' : undefined}
        title={title}
      />
      {isSaving || !recipe ? (
        <Loading />
      ) : (
        <ListField
          hint={isEmpty ? hints.empty : hints.filled}
          label={title}
          note={
            list === 'ingredients' && (
              <>
                <MissingIngredientsNote recipe={recipe} />
                <DoubtfulLinesNote recipe={recipe} text={text} />
              </>
            )
          }
          onChangeText={write}
          onNext={next}
          text={text}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  failure: { alignItems: 'center', flex: 1, gap: 25, justifyContent: 'center', padding: 30 },
});
