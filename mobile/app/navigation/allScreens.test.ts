import { readdirSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { SCREENS } from './allScreens';

const APP = join(__dirname, '..');
const files = (readdirSync(APP, { recursive: true }) as string[]).filter(
  file => basename(dirname(file)) === 'screens' && /^\w+\.tsx$/.test(basename(file)),
);
// From there, `routeTables` gives them to the stacks.
test('every screen is in the routes of its feature', () => {
  const names = files.map(file => basename(file, '.tsx'));
  const loaded = Object.values(SCREENS).map(load => /screens\/(\w+)/.exec(String(load))?.[1]);
  expect(names.filter(name => !loaded.includes(name))).toEqual([]);
});
