import { globSync, readFileSync } from 'node:fs';
import { after } from 'node:test';
import { fileURLToPath } from 'node:url';
import { Script } from 'node:vm';
import type { Household } from '../household.ts';
import { Device, type Scripts } from './Device.ts';
import type { System } from './nativeSources.ts';

const BUILDS = fileURLToPath(new URL('../../mobile', import.meta.url));
const CONFIG = new URL('../../mobile/app.config.ts', import.meta.url).href;

const scripts: Partial<Record<System, Scripts>> = {};

function readScripts(system: System): Scripts {
  const [path] = globSync(`${BUILDS}/dist-${system}/_expo/static/js/${system}/*.js`);
  if (!path) throw new Error(`Build the scripts first, with "npm run ${system} -w mobile"`);
  const source = readFileSync(path, 'utf8');
  return { source, compiled: new Script(source, { filename: path }) };
}

/** Returns a phone on which the application has just been installed. */
export async function newPhone({ address }: Household, system: System = 'android') {
  process.env.LARDERIX_RETAILER_STAND_INS = '/sites';
  process.env.LARDERIX_API_LOCATION = `${address}/graphql`;
  const { default: config } = await import(CONFIG);
  scripts[system] ??= readScripts(system);
  const phone = new Device(system, scripts[system], config);
  after(() => phone.end());
  return phone;
}

/** Signs in on the welcome screen. */
export async function signIn(phone: Device, email: string) {
  await phone.press('Log In');
  await phone.press('Login with E-mail');
  await phone.see('Forgot password?');
  await phone.type('EMAIL', email);
  await phone.type('PASSWORD', 'larder123');
  await phone.press('Continue');
}

/** An opened push message, as the system reports it. */
export const message = (data: object) => ({
  notification: {
    request: { identifier: 'message-1', content: { data }, trigger: { type: 'push' } },
  },
});

export async function openTabs(phone: Device) {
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
}
