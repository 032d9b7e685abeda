import { call, put, takeLatest } from 'typed-redux-saga';
import {
  DISABLE_SUBSTITUTES_TOGGLED,
  disableSubstitutesToggled,
} from '../../core/actions/recipeFilterActions';
import { changeSettings } from '../../core/user/changeSettings';
import { knownUser } from '../../core/user/currentUser';
import { refreshHouseholdCoreIngredients } from '../../products/catalog/useIngredients';

function* saveTask({ payload: value }: ReturnType<typeof disableSubstitutesToggled>) {
  if (value === knownUser()?.userSetting?.disableSubstitutes) return;
  const change = { disableSubstitutes: value };
  if (!(yield* call(() => changeSettings('userSetting', change)))) return;
  // With the changed setting, other purchases match the ingredients.
  yield* call(refreshHouseholdCoreIngredients);
}

/**
 * Whether substitutes are allowed is one of the user's settings, and applies to all recipe filters.
 */
export function* substitutesFlow() {
  const isDisabled = knownUser()?.userSetting?.disableSubstitutes ?? false;
  yield* put(disableSubstitutesToggled(isDisabled));
  yield* takeLatest(DISABLE_SUBSTITUTES_TOGGLED, saveTask);
}
