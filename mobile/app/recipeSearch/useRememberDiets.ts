import { useDispatch } from 'react-redux';
import {
  clearDietsAllergensDislikedCache,
  refreshAllergensDiets,
} from '../core/actions/recipeFilterActions';
import { changeSettings } from '../core/user/changeSettings';
import { knownUser } from '../core/user/currentUser';
import { useUser } from '../core/user/useUser';

/**
 * Returns whether diets, allergens and dislikes are remembered, and the function that changes this.
 * When it is turned on, the filters are set to the saved values. When it is turned off, they are
 * cleared.
 */
export function useRememberDiets() {
  const dispatch = useDispatch();
  const isRemembered = useUser()?.userSetting?.rememberDietsAllergens ?? false;

  const setRemembered = async (remember: boolean) => {
    const saving = changeSettings('userSetting', { rememberDietsAllergens: remember });
    // Not after the answer, because the user may have chosen others by then.
    dispatch(clearDietsAllergensDislikedCache());
    const isSaved = await saving;
    // After several quick presses, only the last one changes the filters.
    const isLatest = knownUser()?.userSetting?.rememberDietsAllergens === remember;
    // After a refusal, the saved ones apply again.
    if (!isSaved || (isLatest && remember)) dispatch(refreshAllergensDiets(true));
  };
  return [isRemembered, setRemembered] as const;
}
