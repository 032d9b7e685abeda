import { useState } from 'react';
import { Keyboard } from 'react-native';
import { useIsOpen } from '../components/common/useIsOpen';
import { useOneAtATime } from '../components/common/useOneAtATime';
import { refetchQuerySilent } from '../core/graphql/refetchQuerySilent';
import { RECIPE_QUERY } from '../recipes/catalog/recipesCatalog';

/** For a form that changes one entry of a recipe: it is left once the change is saved. */
export function useEntryForm(recipeId: string, leave: () => void) {
  const [isSaving, setSaving] = useState(false);
  const isOpen = useIsOpen();
  const finish = useOneAtATime(async (change: () => Promise<unknown>) => {
    setSaving(true);
    Keyboard.dismiss();
    const isSaved = await change();
    if (isSaved) await refetchQuerySilent(RECIPE_QUERY, { id: recipeId });
    setSaving(false);
    if (isSaved && isOpen.current) leave();
  });
  return { isSaving, finish };
}
