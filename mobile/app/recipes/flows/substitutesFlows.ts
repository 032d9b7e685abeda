import { call, put, take, takeLatest } from 'typed-redux-saga';
import { USER_SETTING_UPDATE_SKIPPED, USER_SETTING_UPDATED } from '../../core/actions/actionTypes';
import {
  DISABLE_SUBSTITUTES_TOGGLED,
  disableSubstitutesToggled,
} from '../../core/actions/recipeFilterActions';
import { updateUserSetting } from '../../core/actions/settingsActions';
import { knownUser } from '../../core/user/currentUser';
import { refreshHouseholdCoreIngredients } from '../../products/catalog/useIngredients';

function* saveTask({ payload: value }: ReturnType<typeof disableSubstitutesToggled>) {
  yield* put(updateUserSetting({ name: 'disableSubstitutes', value }));
  const { type } = yield* take([USER_SETTING_UPDATED, USER_SETTING_UPDATE_SKIPPED]);
  if (type === USER_SETTING_UPDATE_SKIPPED) return;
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
