import * as platformAlert from '../platform/controls/alert';
import { backgroundRefresh } from '../platform/services/backgroundRefresh';
import { promptEnableBackgroundFetchIfDisabled } from './promptEnableBackgroundFetch';

const importing = { nativeWebviewConnectEnabled: true, nativeWebviewImportEnabled: true };

test.each([
  ['forbidden', importing, async () => true, 1],
  ['allowed', importing, async () => false, 0],
  ['not known', importing, async () => Promise.reject(new Error('no scheduler')), 0],
  [
    'forbidden, for a store that the device only connects',
    { ...importing, nativeWebviewImportEnabled: false },
    async () => true,
    0,
  ],
])('background refresh is %s', async (_, store, isDenied, questions) => {
  const ask = jest.spyOn(platformAlert, 'alert').mockReset().mockResolvedValue('Cancel');
  jest.spyOn(backgroundRefresh, 'isDenied').mockImplementation(isDenied);
  await promptEnableBackgroundFetchIfDisabled(store);
  expect(ask).toHaveBeenCalledTimes(questions);
});
