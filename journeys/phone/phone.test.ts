import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setTimeout } from 'node:timers/promises';
import { Household } from '../household.ts';
import { message, newPhone, openTabs, signIn } from './openPhone.ts';

const household = await Household.openWithoutBrowser();

test('Nora signs in, opens each tab, and finds everything again after a while', async () => {
  const phone = await newPhone(household);
  phone.open();
  await phone.see('Get Started');
  assert.ok(phone.view('RNCSafeAreaView'), 'The first screen lies under the navigation bar');
  await signIn(phone, 'nora@larderix.example');
  await phone.see('Expiring Soon');
  await openTabs(phone);

  phone.leave();
  await household.ask(
    'nora',
    'mutation { addManualStringShoppingListItem(manualString: "Figs") { success } }',
  );
  phone.comeBack();
  await phone.press('SHOP');
  await phone.see('Figs');

  phone.leave();
  await phone.until(
    () => String(phone.storage.record('graphql-cache')).includes('"Figs"'),
    () => 'The phone has not stored the new list',
  );
  phone.end();
  phone.network.isConnected = false;
  // A failing key store isn't taken for a missing session.
  phone.storage.secretFailures = 2;
  phone.open();
  await phone.see('Expiring Soon');

  await phone.press('SHOP');
  await phone.press('Delete Figs');
  await phone.until(
    () => phone.storage.unsentChanges()[0]?.madeAt,
    () => 'The change and its time are not stored',
  );
  phone.end();
  phone.network.isConnected = true;
  phone.open();
  await phone.until(
    () => phone.storage.unsentChanges().length === 0,
    () => 'The change was not sent',
  );
  const list = await household.ask(
    'nora',
    '{ shoppingList { shoppinglistitemSet { edges { node { title } } } } }',
  );
  assert.doesNotMatch(JSON.stringify(list), /Figs/);
});

/** A message that starts the application opens its screen a moment after the first one. */
const MESSAGE_OPENS_MS = 2000;

test('links, shared texts and push messages open their screens', async () => {
  const phone = await newPhone(household);
  phone.open();
  await signIn(phone, 'sam@larderix.example');
  await phone.see('Expiring Soon');
  const recipe = `${household.address}/links/?link_type=recipe_detail&recipe_id=1`;
  phone.receiveLink(recipe);
  await phone.see('Directions');

  phone.end();
  phone.open({ link: recipe });
  await phone.see('Directions');

  phone.end();
  phone.open({
    link: 'larderix://expo-sharing',
    sharedText: 'The best pie! https://pies.example/cherry',
  });
  await phone.see('Import recipe');
  // If Android has ended the application since its last use, only the text arrives.
  phone.end();
  phone.open({ sharedText: 'https://pies.example/cherry' });
  await phone.see('Import recipe');

  const notification = message({ type: 'EXPIRATION_REMINDER', productId: '1' });
  phone.receiveMessage(notification);
  const shown = 'ExpoNotificationsHandlerModule.handleNotificationAsync';
  await phone.until(
    () => phone.calls.includes(shown),
    () => 'A message isn’t shown while the application is open',
  );
  phone.end();
  phone.open({ notification });
  await phone.see('Nutrition');
  // Android creates the window anew, and still has the message that once opened it.
  phone.end();
  phone.open({ notification });
  await phone.see('Expiring Soon');
  await setTimeout(MESSAGE_OPENS_MS);
  await phone.see('Expiring Soon');
});

const IN_THE_SETTINGS_MS = 500;

test('the camera reads barcodes, and rests while another screen covers it', async () => {
  const phone = await newPhone(household);
  phone.isCameraAllowed = false;
  phone.open();
  await signIn(phone, 'grace@larderix.example');
  await phone.press('Add to pantry');
  await phone.press('Scan a product barcode');
  await phone.press('Allow the camera');
  phone.leave();
  await setTimeout(IN_THE_SETTINGS_MS);
  phone.isCameraAllowed = true;
  phone.comeBack();
  const camera = () => phone.view('ViewManagerAdapter_ExpoCamera');
  await phone.until(camera, () => 'The camera is not open');
  await phone.until(
    () => {
      // The camera tells a code again and again while it is in view.
      camera()?.send('onBarcodeScanned', { type: 'ean13', data: '200000000011' });
      return phone.shows('ADD NEW PRODUCT');
    },
    () => 'The barcode was not read',
  );
  await phone.press('ADD NEW PRODUCT');
  await phone.until(
    () => !camera(),
    () => 'The camera is still on',
  );
});
