import type { Pulls } from './pulls.types';

const TITLE_HEIGHT = 60;

export const pulls: Pulls = {
  pulledView: {},
  // On iPhones, a list tells too late that it scrolls.
  canPullContent: (_event, _view, distance) => distance < TITLE_HEIGHT,
};
