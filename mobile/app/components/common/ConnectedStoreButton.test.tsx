import { screen } from '@testing-library/react-native';
import { knowRosa } from '../../core/user/testing';
import { withUserQuery } from '../../core/user/withUser';
import { ConnectedStoreButtonPure } from './ConnectedStoreButton';
import { renderWithStore } from './testing';

const Prompt = withUserQuery(ConnectedStoreButtonPure);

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
    <Prompt
      checkReceiptTextButton="Receipts"
      connectStoreTextButton="Connect"
      navigation={{} as never}
    />,
  );
  expect(screen.queryByText(/Connect|Receipts/)?.props.children).toBe(button);
});
