import { test } from 'node:test';
import { Household } from '../household.ts';
import type { Device } from './Device.ts';
import { newPhone, signIn } from './openPhone.ts';

const household = await Household.openWithoutBrowser();
const site = `${household.address}/sites/kroger`;

const pageAt = (phone: Device, address: string) => phone.view('RNCWebView', address);

async function signInAtKroger(phone: Device) {
  await phone.press('Update Account Details');
  await phone.press('Remember on this phone');
  await phone.until(
    () => pageAt(phone, `${site}/signin`),
    () => 'The sign-in page is not open',
  );
  for (const closeDialog of phone.dialogs.splice(0)) closeDialog();
  await phone.visit(`${site}/signin`, 'email=nora@larderix.example&password=secret');
  pageAt(phone, `${site}/signin`)?.send('onLoadingStart', { url: `${site}/`, loading: true });
}

/** Does what the script in the store's hidden page does: it posts the list that the page gets. */
async function answerHiddenPage(phone: Device) {
  await phone.until(
    () => pageAt(phone, site),
    () => 'No hidden page is open',
  );
  const page = pageAt(phone, site);
  const list = { statusCode: 200, url: `${site}/by-user-id`, rawTextResponse: '[]' };
  page?.send('onMessage', { data: JSON.stringify(list), url: site });
  // The next one may open at once.
  await phone.until(
    () => pageAt(phone, site)?.tag !== page?.tag,
    () => 'The hidden page stays open',
  );
}

test('one press on Back leaves the store’s page, also after signing in and after an import', async () => {
  const phone = await newPhone(household);
  phone.open();
  await signIn(phone, 'nora@larderix.example');
  await phone.press('PROFILE');
  await phone.press('Stores');
  await phone.press('Kroger');
  await phone.press('Connection settings');

  await signInAtKroger(phone);
  phone.pressBack();
  await phone.see('Kroger Settings');

  await signInAtKroger(phone);
  await phone.press('Done');
  await answerHiddenPage(phone);
  await phone.see('Kroger credentials updated');
  await answerHiddenPage(phone);
  phone.pressBack();
  await phone.see('Connection Status');
  phone.pressBack();
  await phone.see('Preferred Store');
});
