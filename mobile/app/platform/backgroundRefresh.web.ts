import type { BackgroundRefresh } from './backgroundRefresh.types';

// Pages never work in the background, so there is nothing that a user could allow.
export const backgroundRefresh: BackgroundRefresh = {
  isDenied: async () => false,
  whenDue: () => {},
  schedule: async () => {},
};
