import type { OtherTabs } from './otherTabs.types';

export const otherTabs: OtherTabs = { restart: () => {}, beforeRestart: () => {} };
