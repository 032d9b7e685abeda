import { setImmediate } from 'node:timers';
import { act } from 'react';
import { configureStore, type Root } from '../session/configureStore';

const keepNothing = () => ({
  purge: async () => {},
  whenRestored: async () => {},
  whenWorkIsStored: async () => {},
  forgetWork: async () => {},
});

/**
 * Starts a real store that runs only this flow and has no stored state; `appStore` refers to it.
 */
export const startFlow = (root: Root) => configureStore([root], keepNothing);

const ROUNDS = 5;

/** Resolves when all answers that don't depend on a timer have arrived, also under fake timers. */
export async function settled() {
  for (let round = 0; round < ROUNDS; round += 1) {
    await new Promise<void>(resolve => setImmediate(resolve));
  }
}

/** Advances fake timers, lets answers arrive before and after, and renders the screens again. */
export const pass = (milliseconds: number) =>
  act(async () => {
    await settled();
    await jest.advanceTimersByTimeAsync(milliseconds);
    await settled();
  });
