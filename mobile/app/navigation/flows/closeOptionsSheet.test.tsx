import { fireEvent, screen } from '@testing-library/react-native';
import { act } from 'react';
import { take } from 'typed-redux-saga';
import { EnterTextModal } from '../../components/sheets/EnterTextModal';
import { pass, renderSheet } from '../../components/testing';
import { HANDLE_RECIPE_LINK } from '../../core/actions/actionTypes';
import type { openRecipeLink } from '../../core/actions/linkActions';
import { openModal } from '../../core/actions/modalActions';
import { answerTo } from '../../core/data/testing';
import { appStore } from '../../core/store/appStore';
import { isAnyModalOpen } from '../../core/store/slices/modal';
import { ToastService } from '../../core/toast/toastService';
import { incomingLinks } from '../../platform/otherApps/incomingLinks';
import type { Incoming } from '../../platform/otherApps/incomingLinks.types';
import { settings } from '../../platform/settings/settings';
import { COOKED_RECIPE_MUTATION } from '../../recipes/catalog/cookedRecipesCatalog';
import { RECIPE_QUERY } from '../../recipes/catalog/recipesCatalog';
import { openRecipeImport } from '../../recipes/openRecipeImport';
import { promptDynamicLinkCookedRecipe } from './promptDynamicLinkCookedRecipe';
import { receiveLinks } from './receiveLinks';

const A_MOMENT_MS = 600;

let arrive: (incoming: Incoming) => void;
let opened: string[];

const openLink = async (recipeId: string) => {
  const text = `${settings.websiteUrl}/?link_type=recipe_detail&recipe_id=${recipeId}`;
  arrive({ kind: 'link', text });
  await pass(A_MOMENT_MS);
};

beforeEach(async () => {
  jest.useFakeTimers();
  opened = [];
  jest.spyOn(incomingLinks, 'getLaunch').mockResolvedValue(undefined);
  jest.spyOn(incomingLinks, 'onArrival').mockImplementation(listener => {
    arrive = listener;
    return () => {};
  });
  await renderSheet(<EnterTextModal placeholder="Note" />, function* noteOpened() {
    while (true) {
      const { payload } = yield* take<ReturnType<typeof openRecipeLink>>(HANDLE_RECIPE_LINK);
      opened.push(payload.recipeId);
    }
  });
  receiveLinks();
});
afterEach(() => jest.useRealTimers());

test('a link opens when the note is saved that somebody is writing', async () => {
  const toast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
  await fireEvent.changeText(screen.getByPlaceholderText('Note'), 'Soup for Ann');
  await openLink('3');
  await openLink('4');
  expect(screen.getByDisplayValue('Soup for Ann')).toBeTruthy();
  expect([opened, toast.mock.calls.length]).toEqual([[], 2]);

  await fireEvent.press(screen.getByText('Save'));
  await pass(A_MOMENT_MS);
  expect(opened).toEqual(['4']);
});

test('a link closes a sheet in which nothing was written', async () => {
  await openLink('3');
  expect(screen.queryByPlaceholderText('Note')).toBeNull();
  expect(opened).toEqual(['3']);
});

test('a link closes the sheet for importing a recipe, but not a modal with work under way', async () => {
  await act(async () => void appStore.dispatch(openModal({ content: <EnterTextModal /> })));
  await openLink('3');
  expect(isAnyModalOpen(appStore.getState())).toBe(true);

  await act(async () => openRecipeImport('https://example.com/pie'));
  await openLink('4');
  expect(isAnyModalOpen(appStore.getState())).toBe(false);
  expect(opened).toEqual(['3', '4']);
});

test('the question after a cooked recipe waits, too, if its answer arrives while somebody writes', async () => {
  jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
  answerTo(RECIPE_QUERY, { recipe: { id: '3', title: 'Pie', coreIngredientIdList: [] } });
  const cook = answerTo(COOKED_RECIPE_MUTATION);
  await fireEvent.changeText(screen.getByPlaceholderText('Note'), 'Soup for Ann');
  promptDynamicLinkCookedRecipe('3');
  await pass(A_MOMENT_MS);
  expect(cook).toHaveBeenCalledTimes(1);
  expect(screen.getByDisplayValue('Soup for Ann')).toBeTruthy();
});
