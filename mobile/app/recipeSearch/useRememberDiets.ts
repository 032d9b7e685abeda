import { useRef } from 'react';
import { useDispatch } from 'react-redux';
import { usePreference } from '../accounts/preferences';
import {
  clearDietsAllergensDislikedCache,
  refreshAllergensDiets,
} from '../core/actions/recipeFilterActions';
import { Refusal } from '../core/toast/failures';
import { knownUser } from '../core/user/currentUser';
import { updateUserSettings } from '../core/user/updateUser';
import { useUser } from '../core/user/useUser';

/**
 * Returns whether diets, allergens and dislikes are remembered, and the function that changes this.
 * When it is turned on, the filters are set to the saved values. When it is turned off, they are
 * cleared.
 */
export function useRememberDiets() {
  const dispatch = useDispatch();
  const setting = useUser()?.userSetting;
  const [isRemembered, save] = usePreference(setting?.rememberDietsAllergens ?? false);
  const lastChoice = useRef(isRemembered);

  const setRemembered = async (remember: boolean) => {
    lastChoice.current = remember;
    await save(remember, async () => {
      const answer = await updateUserSettings({ rememberDietsAllergens: remember });
      if (!answer?.ok) throw new Refusal(answer?.message);
    });
    const isStored = knownUser()?.userSetting?.rememberDietsAllergens === remember;
    // After several quick presses, only the last one changes the filters.
    if (!isStored || lastChoice.current !== remember) return;
    dispatch(clearDietsAllergensDislikedCache());
    if (remember) dispatch(refreshAllergensDiets('network-only'));
  };
  return [isRemembered, setRemembered] as const;
}
