import { disableSubstitutesToggled } from '../../core/actions/recipeFilterActions';
import { answerTo } from '../../core/data/testing';
import { settled, startFlow } from '../../core/store/testing';
import { knowRosa } from '../../core/user/testing';
import { USER_SETTING_MUTATION } from '../../core/user/userCatalog';
import { HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY } from '../../products/catalog/ingredientsCatalog';
import { substitutesFlow } from './substitutesFlows';

test('the choice about substitutes is restored, and a change is saved and updates the matches', async () => {
  knowRosa({
    userSetting: {
      id: '1',
      purchaseSortType: 'NAME',
      updatePantryPromptEnabled: true,
      disableSubstitutes: true,
      unitSystem: 'CUSTOMARY',
      rememberDietsAllergens: false,
    },
  });
  const save = answerTo(USER_SETTING_MUTATION, { userSettingMutation: { success: true } });
  const readMatches = answerTo(HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY);
  const store = startFlow(substitutesFlow);
  await settled();
  expect(store.getState().recipeFilter.disableSubstitutes).toBe(true);
  expect(save).not.toHaveBeenCalled();

  store.dispatch(disableSubstitutesToggled(false));
  await settled();
  expect(save).toHaveBeenCalledWith(expect.objectContaining({ disableSubstitutes: false }));
  expect(readMatches).toHaveBeenCalledTimes(1);
});
