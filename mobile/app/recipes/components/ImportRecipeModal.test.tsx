import { fireEvent, screen } from '@testing-library/react-native';
import { ANSWERS } from 'backend/schema/answers';
import { act } from 'react';
import { ModalGeneric } from '../../components/sheets/ModalGeneric';
import { renderWithStore } from '../../components/testing';
import { openModal } from '../../core/actions/modalActions';
import { client } from '../../core/data/client';
import { NavigationService } from '../../core/navigation/navigationService';
import * as onboarding from '../../core/onboarding/onboardingProgress';
import { settled } from '../../core/store/testing';
import * as clipboard from '../../platform/otherApps/clipboard';
import { appState } from '../../platform/services/appState';
import { looksLikeAddress } from '../useRecipeImport';
import { ImportRecipeModal, type ImportRecipeModalProps } from './ImportRecipeModal';

const PIE = 'https://example.com/pie';
const found = {
  success: true,
  created: true,
  recipe: { id: '7', title: 'Cherry Pie', loading: false },
};

let mutate: jest.SpyInstance;
let read: jest.SpyInstance;

beforeEach(() => {
  mutate = jest.spyOn(client, 'mutate').mockReset();
  read = jest.spyOn(clipboard, 'readCopiedText').mockReset().mockResolvedValue('');
  jest.spyOn(client, 'query').mockResolvedValue({ data: undefined } as never);
  jest.spyOn(onboarding, 'completeOnce').mockReset().mockResolvedValue();
});

async function open(props: ImportRecipeModalProps = {}) {
  const store = await renderWithStore(<ModalGeneric />);
  await act(async () => {
    store.dispatch(openModal({ content: <ImportRecipeModal {...props} /> }));
    await settled();
  });
}

const press = (text: string) =>
  act(async () => {
    fireEvent.press(screen.getByText(text));
    await settled();
  });

const answer = (importRecipe: object) => async () => ({ data: { importRecipe } });

test.each([
  ['example.com', true],
  ['https://example.com/pie?size=2', true],
  ['a.b', true],
  ['https://kitchen', false],
  ['.com', false],
  ['example.', false],
  ['see example.com', false],
  ['example.com \n', true],
  ['https://example.com/@nora/soup', true],
  ['support@example.com', false],
])('%j is an address: %s', (text, expected) => expect(looksLikeAddress(text)).toBe(expected));

test('an address in the clipboard is pasted, but other texts aren’t', async () => {
  read.mockResolvedValue(PIE);
  await open();
  expect(screen.getByDisplayValue(PIE)).toBeTruthy();
  await press('CLEAR URL');
  expect(screen.getByText('Go back')).toBeTruthy();

  await screen.unmount();
  read.mockResolvedValue('Bake it at 350. Then rest.');
  await open();
  expect(screen.getByDisplayValue('')).toBeTruthy();
});

test('the clipboard is read again after the user was elsewhere, but not after a question of the system', async () => {
  let change: Parameters<typeof appState.onChange>[0] = () => {};
  jest.spyOn(appState, 'onChange').mockImplementation(listener => {
    change = listener;
    return () => {};
  });
  await open();
  const goThrough = (...states: ('active' | 'inactive' | 'background')[]) =>
    act(async () => states.forEach(change));
  await goThrough('inactive', 'active');
  expect(read).toHaveBeenCalledTimes(1);
  await goThrough('inactive', 'background', 'active');
  expect(read).toHaveBeenCalledTimes(2);
});

test('a given address is used, whatever the clipboard contains', async () => {
  read.mockResolvedValue('https://example.com/other');
  await open({ ignoreClipboard: true, url: PIE });
  mutate.mockImplementation(answer(found));
  await press('Import recipe');
  expect(mutate.mock.calls[0][0].variables).toEqual({ sourceUrl: PIE });
  expect(read).not.toHaveBeenCalled();
});

test('the link in a pasted message is used', async () => {
  mutate.mockImplementation(answer(found));
  await open({ url: `Try this, it’s so good! (${PIE})` });
  await press('Import recipe');
  expect(mutate.mock.calls[0][0].variables).toEqual({ sourceUrl: PIE });
});

test.each([
  ['a new recipe', answer(found), 'View Imported Recipes'],
  ['a known recipe', answer({ ...found, created: false }), 'View Recipe'],
  [
    'a page without one',
    answer({ success: false, message: ANSWERS.noRecipeOnPage }),
    'Not Able To Import',
  ],
  [
    'no room for more',
    answer({ success: false, message: 'Your household is full' }),
    'Import recipe',
  ],
  ['no answer', () => Promise.reject(new Error('Network request failed')), 'Import recipe'],
])('%s', async (_, importRecipe, text) => {
  mutate.mockImplementation(importRecipe);
  await open({ url: PIE });
  await press('Import recipe');
  expect(screen.getByText(text)).toBeTruthy();
});

test('an import succeeds even if the onboarding step couldn’t be recorded', async () => {
  jest.spyOn(onboarding, 'completeOnce').mockRejectedValue(new Error('Network request failed'));
  mutate.mockImplementation(answer(found));
  await open({ url: PIE });
  await press('Import recipe');
  expect(screen.getByText('Done!')).toBeTruthy();
});

test('a late answer after cancelling doesn’t open anything', async () => {
  let arrive = (_: object) => {};
  mutate.mockReturnValue(
    new Promise(resolve => {
      arrive = resolve;
    }),
  );
  await open({ url: PIE });
  await press('Import recipe');
  await press('CANCEL');
  await act(async () => {
    arrive({ data: { importRecipe: found } });
    await settled();
  });
  expect(screen.queryByText('Done!')).toBeNull();
});

test('the imported recipes open as soon as their collection is known', async () => {
  const { promise: isKnown, resolve: answerQuery } = Promise.withResolvers<void>();
  const edges = [{ node: { id: '12', name: 'Imported', isDefault: true } }];
  jest.spyOn(client, 'query').mockImplementation(async () => {
    await isKnown;
    return { data: { householdRecipeCollections: { edges } } } as never;
  });
  const openAbove = jest.spyOn(NavigationService, 'openAbove').mockReturnValue();
  mutate.mockImplementation(answer(found));
  await open({ url: PIE });
  await press('Import recipe');
  await press('View Imported Recipes');
  expect(openAbove).not.toHaveBeenCalled();
  await act(async () => answerQuery());
  expect(openAbove.mock.lastCall?.at(-1)).toMatchObject([
    'RecipeCollectionContainer',
    { collection: { id: '12' } },
  ]);
});
