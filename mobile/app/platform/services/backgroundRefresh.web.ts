import type { BackgroundRefresh } from './backgroundRefresh.types';

// Web pages can't work in the background, so there is no permission either.
export const backgroundRefresh: BackgroundRefresh = {
  isDenied: async () => false,
  whenDue: () => {},
  schedule: async () => {},
};
