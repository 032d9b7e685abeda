import { setImmediate } from 'node:timers';
import { act } from 'react';
import { configureStore, type Root } from './configureStore';

const keepNothing = () => ({ purge: async () => {}, whenRestored: async () => {} });

/** A real store that runs this one flow and knows nothing of earlier ones; `appStore` leads to it. */
export const startFlow = (root: Root) => configureStore([root], keepNothing);

const ROUNDS = 5;

/** Resolves when all answers that need no timer have arrived, also under fake timers. */
export async function settled() {
  for (let round = 0; round < ROUNDS; round += 1) {
    await new Promise<void>(resolve => setImmediate(resolve));
  }
}

/** Lets time pass under fake timers, with the answers that arrive before and after; screens are drawn anew. */
export const pass = (milliseconds: number) =>
  act(async () => {
    await settled();
    await jest.advanceTimersByTimeAsync(milliseconds);
    await settled();
  });
