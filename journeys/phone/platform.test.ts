import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household } from '../household.ts';
import { newPhone } from './openPhone.ts';

// What the application asks of a phone, and only does there. The browser's versions of these
// modules are tried by the other journeys.

const household = await Household.openWithoutBrowser();
const phone = await newPhone(household);
phone.open();
await phone.see('Get Started');

type Call = (...values: unknown[]) => Promise<unknown>;
const call = (name: string, ...values: unknown[]) => phone.own<Call>(name)(...values);
const callIn = (holder: string, name: string, ...values: unknown[]) =>
  phone.own<Record<string, Call>>(holder)[name](...values);

const MAIL = 'mailto:nora@larderix.example';

for (const [name, ask, asked] of [
  ['prints', () => call('printPage', '<p>'), 'ExpoPrint.print'],
  ['shares a text', () => call('shareText', 'Pie'), 'ShareModule.share'],
  ['vibrates', () => call('triggerHapticFeedback'), 'ExpoHaptics.performHapticsAsync'],
  ['stays awake', () => call('keepAwake', 'recipe'), 'ExpoKeepAwake.activate'],
  ['opens its settings', () => call('openApplicationSettings'), 'IntentAndroid.openSettings'],
  ['measures its memory', () => callIn('memory', 'usage'), 'RNDeviceInfo.getTotalMemory'],
  [
    'empties the picture cache',
    () => callIn('memory', 'emptyImageCaches'),
    'ExpoImage.clearDiskCache',
  ],
  [
    'looks for a rescued photo',
    () => callIn('rescuedPhoto', 'find'),
    'ExponentImagePicker.getPendingResultAsync',
  ],
  [
    'takes a photo',
    () => call('takePhoto').catch(() => {}),
    'ExponentImagePicker.launchCameraAsync',
  ],
  [
    'asks whether it may show messages',
    () => callIn('notifications', 'requestPermission'),
    'ExpoNotificationChannelManager.setNotificationChannelAsync',
  ],
  [
    'reports a crash',
    async () => callIn('crashReports', 'start', 'https://key@reports.example/1', 'production'),
    'RNSentry.initNativeSdk',
  ],
  ['counts events', () => call('createAnalyticsClient', 'key'), 'MixpanelReactNative.initialize'],
] as const) {
  test(`the phone ${name}`, async () => {
    await ask();
    await phone.until(
      () => phone.calls.includes(asked),
      () => `${asked} is not among ${phone.calls.join(', ')}`,
    );
  });
}

test('other applications open addresses', async () => {
  await call('openOutside', 'https://pies.example');
  await call('openMailLink', MAIL);
  await call('installNewVersion');
  assert.deepEqual(phone.openedOutside, [
    'https://pies.example',
    MAIL,
    'market://details?id=com.larderix.app',
  ]);
});

test('records and secrets are stored', async () => {
  for (const storage of ['keyValueStorage', 'secureStorage']) {
    await callIn(storage, 'setItem', 'https://pies.example/', 'cherry');
    assert.equal(await callIn(storage, 'getItem', 'https://pies.example/'), 'cherry');
    await callIn(storage, 'removeItem', 'https://pies.example/');
    assert.equal(await callIn(storage, 'getItem', 'https://pies.example/'), null);
  }
});

test('cookies of retailers are read and written as they are', async () => {
  const site = 'https://shop.example';
  phone.storage.cookies.take(site, ['quoted="a b"; Path=/', 'session=1; Path=/']);
  const renewed = { name: 'session', value: '2', expires: 'Wed, 09 Jun 2032 10:18:14 GMT' };
  await call('writeSiteCookies', site, { session: renewed, $odd: { name: '$odd', value: '' } });
  const cookies = (await call('readSiteCookies', site)) as Record<string, { value: string }>;
  assert.deepEqual([cookies.quoted.value, cookies.session.value], ['"a b"', '2']);
  await call('forgetSites', [site]);
  assert.equal(Object.keys((await call('readSiteCookies', site)) as object).length, 0);
});

test('a dialog answers with the pressed button', async () => {
  const answer = call('alert', 'Delete?', '', [{ text: 'Yes' }]);
  assert.equal(phone.dialogs.length, 1);
  phone.dialogs[0]();
  assert.equal(await answer, 'Yes');
});

test('photos are made smaller and turned', async () => {
  const copy = 'file:///cache/picture.jpg';
  assert.equal(await call('resizePicture', 'file:///photo.jpg', 1000, 800), copy);
  const box = { width: 300, height: 300 };
  assert.equal(await call('turnPhoto', 'file:///photo.jpg', 90, box), copy);
});

test('a photo that the system has deleted isn’t uploaded', () =>
  assert.rejects(call('putFile', 'file:///cache/gone.jpg', household.address), /is gone/));

type Element = (type: unknown, props: object, ...children: unknown[]) => unknown;
const element: Element = (...parts) => phone.own<Element>('createElement')(...parts);

test('each control of the phone is drawn', async () => {
  const rows = [{ label: 'Two', value: 2 }];
  const ignore = () => {};
  phone.show(() =>
    element(
      phone.own('WindowRoot'),
      {},
      element(phone.own('Slider'), { key: 1, value: 0.5 }),
      element(phone.own('Wheel'), { key: 2, name: 'Cups', rows, value: 2, onChange: ignore }),
      element(
        phone.own('HoldAndDrag'),
        { key: 3, onHold: ignore, onDrag: ignore, onRelease: ignore },
        element(phone.own('CachedImage'), { source: { uri: 'https://pies.example/pie.jpg' } }),
      ),
      element(phone.own<{ Holder: unknown }>('pageCache').Holder, { key: 4, uri: 'about:blank' }),
    ),
  );
  await phone.see('Two');
  for (const kind of ['RNCSlider', 'ViewManagerAdapter_ExpoImage', 'RNCWebView']) {
    assert.ok(phone.view(kind), `${kind} is missing`);
  }
});

test('a retailer’s page opens again after the system has ended it', async () => {
  const shop = 'https://shop.example';
  const messages: object[] = [];
  const page = {
    source: { uri: `${shop}/login` },
    scriptEnabled: true,
    onLoadEnd() {},
    onNavigationStateChange() {},
    onProgress() {},
    onMessage: ({ nativeEvent }: { nativeEvent: object }) => messages.push(nativeEvent),
  };
  phone.show(() => element(phone.own('WebPage'), page));
  const opened = async (address: string) => {
    await phone.until(
      () => phone.view('RNCWebView')?.props.newSource?.uri === address,
      () => `${address} is not open`,
    );
    return phone.view('RNCWebView');
  };

  // Somebody has signed out before, so the site's storage is emptied first.
  await phone.until(
    () => phone.view('RNCWebView')?.props.newSource?.html,
    () => 'The storage is not emptied',
  );
  phone.view('RNCWebView')?.send('onLoadingFinish', { url: shop, loading: false });
  const login = await opened(`${shop}/login`);
  login?.send('onMessage', { data: 'hello', url: shop });
  assert.deepEqual({ ...messages[0] }, { data: 'hello', origin: shop });

  login?.send('onLoadingFinish', { url: `${shop}/code`, loading: false });
  login?.send('onRenderProcessGone', { didCrash: false });
  await opened(`${shop}/code`);
});
