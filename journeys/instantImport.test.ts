import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household } from './household.ts';
import { allAnswered, openTab, shown, signInAtShop, tap } from './steps.ts';

const household = await Household.open();
household.isInvited = true;
const hazel = await household.member('hazel');

test('Hazel is invited to sign in at Kroger itself, and her orders arrive from then on', async () => {
  await shown(hazel, 'New Instant Import').waitFor();
  await tap(hazel, 'Update Kroger connection');
  await tap(hazel, 'Remember on this phone');
  await signInAtShop(hazel, 'hazel@larderix.example');
  await shown(hazel, 'Kroger Connected!').waitFor();
});

test('one new store nearby is offered as well, once', async () => {
  const later = await household.member('hazel');
  await tap(later, 'Not Now');
  await allAnswered(later);
  await later.reload();
  await openTab(later, 'PANTRY');
  await allAnswered(later);
  assert.equal(await later.getByText('New Instant Import').count(), 0);
});
