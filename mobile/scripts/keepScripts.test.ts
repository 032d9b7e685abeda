import { existsSync, mkdirSync, mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { keepScriptsOf } from './keepScripts';

const builds = mkdtempSync(join(tmpdir(), 'larderix-builds-'));
const scriptOf = (name: string) => `_expo/static/js/${name}.js`;

function build(name: string) {
  const folder = join(builds, name);
  mkdirSync(join(folder, '_expo/static/js'), { recursive: true });
  writeFileSync(join(folder, scriptOf(name)), name);
  return folder;
}

test('a page finds its scripts for two weeks after an update, however old its build was', () => {
  const [spring, summer, july, august] = ['spring', 'summer', 'july', 'august'].map(build);
  const isIn = (folder: string, name: string) => existsSync(join(folder, scriptOf(name)));
  keepScriptsOf(spring, summer, Date.parse('2027-06-21'));
  expect(isIn(summer, 'spring')).toBe(true);
  keepScriptsOf(summer, july, Date.parse('2027-07-01'));
  expect([isIn(july, 'spring'), isIn(july, 'summer')]).toEqual([true, true]);
  keepScriptsOf(july, august, Date.parse('2027-07-10'));
  expect([isIn(august, 'spring'), isIn(august, 'summer')]).toEqual([false, true]);
});
