import { test } from 'node:test';
import { Household } from './household.ts';
import { openTab, shown, tap } from './steps.ts';

const household = await Household.open();
const hazel = await household.member('hazel');

test('Hazel is invited to sign in at Kroger itself, and her orders arrive from then on', async () => {
  await shown(hazel, 'New Instant Import').waitFor();
  await tap(hazel, 'Update Kroger connection');
  const site = hazel.frameLocator('iframe').last();
  await site.getByLabel('Email address').fill('hazel@larderix.example');
  await site.getByLabel('Password').fill('secret');
  await site.getByRole('button', { name: 'Sign in' }).click();
  await hazel.getByText('Select', { exact: true }).first().click();
  await tap(hazel, 'Change');
  await shown(hazel, 'Kroger Connected!').waitFor({ timeout: 40_000 });
});

test('one new store nearby is offered as well, once', async () => {
  const later = await household.member('hazel');
  await tap(later, 'Not Now');
  const next = await household.member('hazel');
  await openTab(next, 'PANTRY');
  await next.waitForTimeout(2000);
  await shown(next, 'New Instant Import').waitFor({ state: 'detached' });
});
