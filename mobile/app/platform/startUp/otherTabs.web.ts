import type { OtherTabs } from './otherTabs.types';

const restarts = new BroadcastChannel('restart');

export const otherTabs: OtherTabs = {
  restart: () => restarts.postMessage(null),
  beforeRestart: prepare => {
    restarts.onmessage = async () => {
      await prepare();
      window.location.reload();
    };
  },
};
