import { act } from 'react';
import { settled } from '../../../jest/settled';
import { configureStore, type Root } from '../session/configureStore';

export { settled };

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

/** Advances fake timers, lets answers arrive before and after, and renders the screens again. */
export const pass = (milliseconds: number) =>
  act(async () => {
    await settled();
    await jest.advanceTimersByTimeAsync(milliseconds);
    await settled();
  });
