import { listFilterActions } from '../core/actions/listFilters';
import { cookNowToggled, videoFilterToggled } from '../core/actions/recipeFilterActions';
import { NavigationService } from '../core/navigation/navigationService';
import { startFlow } from '../core/store/testing';
import { openImportedRecipes, openNewImport } from './openImportedRecipes';

test.each([openNewImport, openImportedRecipes])(
  'a new import isn’t hidden by the filters of another collection',
  open => {
    jest.spyOn(NavigationService, 'navigate').mockReturnValue();
    jest.spyOn(NavigationService, 'openAbove').mockReturnValue();
    const store = startFlow(function* nothing() {});
    store.dispatch(listFilterActions.courseFilterAdded('Soups', 'collectionRecipeFilter'));
    store.dispatch(cookNowToggled(true, 'collectionRecipeFilter'));
    store.dispatch(videoFilterToggled(true, 'collectionRecipeFilter'));
    expect(store.getState().collectionRecipeFilter.filterCount).toBe(2);
    open('3');
    expect(store.getState().collectionRecipeFilter).toMatchObject({
      filterCount: 0,
      cookNowFilter: false,
    });
  },
);
