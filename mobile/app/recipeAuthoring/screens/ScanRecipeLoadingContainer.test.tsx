import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import * as uploads from '../../core/data/uploadImage';
import { saveToken } from '../../core/storage/sessionToken';
import { SAVE_RECIPE_BY_IMAGE_MUTATION } from '../../recipes/catalog/recipeAuthoringCatalog';
import ScanRecipeLoadingContainer from './ScanRecipeLoadingContainer';

test('waiting for a recipe ends if the channel with its result can’t stay open', async () => {
  jest.useFakeTimers();
  await saveToken('token');
  jest.spyOn(uploads, 'sendImage').mockResolvedValue('https://larderix.example/photo.jpg');
  answerTo(SAVE_RECIPE_BY_IMAGE_MUTATION, { saveRecipeByImageMutation: { success: true } });
  jest
    .spyOn(global, 'WebSocket')
    .mockImplementation(() => ({ readyState: 3, close() {} }) as never);
  const navigation = { replace: jest.fn() };
  await renderWithStore(
    screenWith(ScanRecipeLoadingContainer, {
      navigation,
      route: { params: { images: ['page.jpg'] } },
    }),
  );
  await act(() => jest.advanceTimersByTimeAsync(9500));
  expect(screen.queryByText('Retry')).toBeNull();
  await act(() => jest.advanceTimersByTimeAsync(6000));
  expect(screen.getByText('Retry')).toBeTruthy();
  await fireEvent.press(screen.getByText('Type the recipe instead'));
  expect(navigation.replace).toHaveBeenCalledWith('CreateRecipeNameContainer');
});
