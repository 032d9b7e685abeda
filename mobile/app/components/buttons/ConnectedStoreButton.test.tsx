import { screen } from '@testing-library/react-native';
import { knowRosa } from '../../core/user/testing';
import { renderWithStore } from '../testing';
import { ConnectedStoreButton } from './ConnectedStoreButton';

test.each([
  [[], 'Connect'],
  [['STORE_CONNECTION'], undefined],
  [['STORE_CONNECTION', 'PURCHASES_DOWNLOADED'], 'Receipts'],
])('after %p the user is led to %s', async (done, button) => {
  const edges = done.map((step, position) => ({
    node: { step, completed: true, completedAt: null, position, extraData: null },
  }));
  knowRosa({ onboardingstepSet: { edges } });
  await renderWithStore(
    <ConnectedStoreButton checkReceiptTextButton="Receipts" connectStoreTextButton="Connect" />,
  );
  expect(screen.queryByText(/Connect|Receipts/)?.props.children).toBe(button);
});
