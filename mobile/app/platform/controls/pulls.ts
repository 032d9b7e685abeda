import type { Pulls } from './pulls.types';

/** On phones, lists take over such gestures by themselves. */
export const pulls: Pulls = { pulledView: {}, isForContent: () => false };
