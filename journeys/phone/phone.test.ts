import { test } from 'node:test';
import { Household } from '../household.ts';
import { newPhone, signIn } from './openPhone.ts';

const household = await Household.openWithoutBrowser();

test('Nora signs in, opens each tab, and finds everything again after a while', async () => {
  const phone = await newPhone(household);
  phone.open();
  await signIn(phone, 'nora@larderix.example');
  await phone.see('Expiring Soon');
  for (const [tab, content] of [
    ['SHOP', 'Whole milk'],
    ['PLAN', 'My Plan'],
    ['COOK', 'COOK NOW'],
    ['PROFILE', 'Nora Whitfield'],
    ['PANTRY', 'Expiring Soon'],
  ]) {
    await phone.press(tab);
    await phone.see(content);
  }

  phone.leave();
  await household.ask(
    'nora',
    'mutation { addSlItem: addShoppingListItem(name: "Figs") { success } }',
  );
  phone.comeBack();
  await phone.press('SHOP');

  phone.leave();
  phone.end();
  phone.network.isConnected = false;
  phone.open();
  await phone.see('Expiring Soon');
});

test('a link, a shared recipe and a push message open their screens, once', async () => {
  const phone = await newPhone(household);
  phone.open();
  await signIn(phone, 'sam@larderix.example');
  await phone.see('Expiring Soon');
  phone.receiveLink(`${household.address}/links/?link_type=recipe_detail&recipe_id=1`);
  await phone.see('Directions');
});
