import { useState } from 'react';
import { Keyboard } from 'react-native';
import { useOneAtATime } from '../components/hooks/useOneAtATime';
import { useIsOpen } from '../components/sheets/useIsOpen';
import { refetchQuerySilent } from '../core/data/read';
import { RECIPE_QUERY } from '../recipes/catalog/recipesCatalog';

/** Saves the form for one entry of a recipe, and closes it after a success. */
export function useEntryForm(recipeId: string, leave: () => void, onSaved?: () => void) {
  const [isSaving, setSaving] = useState(false);
  const isOpen = useIsOpen();
  const finish = useOneAtATime(async (change: () => Promise<unknown>) => {
    setSaving(true);
    Keyboard.dismiss();
    const isSaved = await change();
    if (isSaved) await refetchQuerySilent(RECIPE_QUERY, { id: recipeId });
    setSaving(false);
    if (!isSaved) return;
    onSaved?.();
    if (isOpen.current) leave();
  });
  return { isSaving, finish };
}
