import { appReady } from '../core/actions/sessionActions';
import { answerTo } from '../core/data/testing';
import { settled, startFlow } from '../core/store/testing';
import { isOlderVersion, MIN_VERSION_QUERY, rootUpdate } from './updateFlows';

jest.mock('../platform/settings/applicationVersion', () => ({ applicationVersion: '7.12.3' }));

test.each([
  ['7.12.3', '7.2', false],
  ['7.2', '7.2', false],
  ['7.2.1', '7.2', false],
  ['7', '7.1', true],
  ['7.1.9', '7.2', true],
  ['10.0.1', '9.9', false],
  ['1.0.0', '0', false],
])('version %s against a minimum of %s: too old %s', (version, minimum, tooOld) => {
  expect(isOlderVersion(version, minimum)).toBe(tooOld);
});

test('the minimum version is requested once, and an older version can’t be used', async () => {
  const read = answerTo(MIN_VERSION_QUERY, { minVersion: 99 });
  const store = startFlow(rootUpdate);
  store.dispatch(appReady());
  store.dispatch(appReady());
  await settled();
  expect(read).toHaveBeenCalledTimes(1);
  expect(store.getState().modal.modalVisible).toBe(true);
});
