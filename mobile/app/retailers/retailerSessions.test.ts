import {
  getCookies,
  getUserStoreCredentials,
  saveCookies,
  saveUserStoreCredentials,
} from '../core/storage/records';
import { knowRosa, rosa } from '../core/user/testing';
import { WalmartProvider } from './providers/WalmartProvider';
import { forgetRetailerAccount } from './retailerSessions';

test('deleting a connection also deletes the session and the password on this device', async () => {
  knowRosa();
  const site = new WalmartProvider({ id: '1', name: 'Walmart' }).getDomain();
  await saveCookies({ type: { name: 'type', value: 'REGISTERED' } }, site);
  await saveUserStoreCredentials(rosa.id, '1', 'rosa@shop.example', 'secret!');
  await saveUserStoreCredentials(rosa.id, '2', 'rosa@shop.example', 'secret!');

  await forgetRetailerAccount({ id: '1', name: 'Walmart' });
  expect(await getCookies(site)).toBeNull();
  expect(await getUserStoreCredentials(rosa.id, '1')).toBeNull();
  expect(await getUserStoreCredentials(rosa.id, '2')).not.toBeNull();
});
