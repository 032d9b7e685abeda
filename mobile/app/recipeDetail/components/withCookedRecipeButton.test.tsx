import { fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { renderWithStore } from '../../components/common/testing';
import { client } from '../../core/graphql/client';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { type WithCookedRecipeButton, withCookedRecipeButton } from './withCookedRecipeButton';

const networkToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

const Button = withCookedRecipeButton(({ onICookedThis }: WithCookedRecipeButton) => (
  <Text onPress={() => onICookedThis({ id: '3', coreIngredientIdList: ['1'] })}>I Cooked This</Text>
));

test('the question about the pantry comes even if the cooking couldn’t be recorded', async () => {
  const mutate = jest
    .spyOn(client, 'mutate')
    .mockRejectedValue(new Error('Network request failed'));
  const store = await renderWithStore(<Button />);
  await fireEvent.press(screen.getByText('I Cooked This'));
  await settled();
  expect(store.getState().modal.optionsModal.modalVisible).toBe(true);
  expect(mutate.mock.calls[0][0].variables).toMatchObject({ recipeId: '3', confirmed: true });
  expect(networkToast).toHaveBeenCalledTimes(1);
});
