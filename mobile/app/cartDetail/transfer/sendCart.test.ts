import { answerTo } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import { SAVE_WEB_VIEW_STORE_RESPONSES_MUTATION } from '../../retailers/catalog/orderImportCatalog';
import { ACCESS_TOKEN_QUERY } from '../../retailers/catalog/storeConnectionsCatalog';
import { sendWebViewStoreResponses } from '../../retailers/uploads';
import { askForToken } from './sendCart';

test('after a new sign-in, the transfer waits until the back end knows the account', async () => {
  let arrive = () => {};
  answerTo(SAVE_WEB_VIEW_STORE_RESPONSES_MUTATION).mockReturnValue(
    new Promise(resolve => {
      arrive = () => resolve({ saveWebViewStoreResponsesMutation: {} });
    }),
  );
  const ask = answerTo(ACCESS_TOKEN_QUERY, { accessToken: 'token' });
  sendWebViewStoreResponses({ requests: [], storeId: '7', storeConnectionId: '1' });
  const token = askForToken('7');
  await settled();
  expect(ask).not.toHaveBeenCalled();
  arrive();
  expect(await token).toBe('token');
});
