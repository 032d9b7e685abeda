import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import * as platformAlert from '../../platform/controls/alert';
import * as backButton from '../../platform/keysAndFocus/backButton';
import { commonProductsOf } from '../catalog/selectableProducts';
import SelectProductsContainer from './SelectProductsContainer';

test('the device’s back button asks before what was selected is lost', async () => {
  const ask = jest.spyOn(platformAlert, 'alert').mockResolvedValue('Stay');
  const listen = jest.spyOn(backButton, 'onBackButton');
  const edges = [{ node: { id: '1', productName: 'Carrots', largeImageFile: null } }];
  answerTo(commonProductsOf('Produce').query, { allProducts: { edges } });
  await renderWithStore(screenWith(SelectProductsContainer, {}));

  await fireEvent.press(await screen.findByText('Carrots'));
  await act(async () => listen.mock.lastCall?.[0]());
  expect(ask).toHaveBeenCalledWith('', 'Leave without adding 1 ingredient?', expect.anything());
});
