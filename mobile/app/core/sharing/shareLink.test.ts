import * as share from '../../platform/otherApps/share';
import { ToastService } from '../toast/toastService';
import { shareLink } from './shareLink';

const LINK = 'https://larderix.example/l/1';

test.each([
  ['shared', async () => LINK, [[`I found this plan on Larderix! ${LINK}`]], 0],
  ['not there', async () => null, [], 0],
  ['out of reach', async () => Promise.reject(new Error('Network request failed')), [], 1],
])('a link that is %s', async (_, findLink, shared, networkToasts) => {
  const sheet = jest.spyOn(share, 'shareText').mockReset().mockResolvedValue('share sheet');
  const toast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReset();
  await shareLink('plan', findLink);
  expect(sheet.mock.calls).toEqual(shared);
  expect(toast).toHaveBeenCalledTimes(networkToasts);
});
