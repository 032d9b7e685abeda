/*
 * Takes a new person from registration through connecting a store to choosing spices, and ends
 * when the chosen salt stands in the pantry.
 */
import { test } from 'node:test';
import { Household } from './household.ts';
import { enterName, labelled, register, tap } from './steps.ts';

// Set before the household is opened, so that it is in place for whatever open() starts.
process.env.BEGIN_WITH_STORES = '1';
const household = await Household.open();

test('a service can begin with the stores: spices are chosen while their purchases arrive', async () => {
  const ida = await household.person();
  await register(ida, 'ida@larderix.example');
  await enterName(ida, 'Ida', 'Quince');
  await tap(ida, 'Create new household');
  await ida.getByPlaceholder('Zip Code').fill('43215');
  await ida.keyboard.press('Enter');
  await ida.getByRole('button', { name: /Meijer/ }).click();
  await ida.getByLabel('Email', { exact: true }).fill('ida@meijer.example');
  await ida.getByLabel('Password', { exact: true }).fill('larder123');
  await tap(ida, 'Link Account');
  await ida.getByText('Select', { exact: true }).first().click();
  await tap(ida, 'Confirm');
  await tap(ida, 'Continue');

  await tap(ida, 'Go to last step');
  // The exact name keeps out spices whose names merely contain "Salt". One tick is why the next
  // button speaks of 1 item.
  await ida.getByRole('checkbox', { name: 'Salt', exact: true }).click();
  await tap(ida, 'Add 1 item and finish pantry set up');
  await labelled(ida, 'Salt, 1').waitFor();
});
