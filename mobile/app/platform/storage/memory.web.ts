import type { Memory } from './memory.types';

export const memory: Memory = {
  usage: async () => undefined,
  emptyImageCaches: async () => {},
};
