import type { Resolvers } from '../core/schema.ts';

export const resolvers: Resolvers = {
  Query: { minVersion: () => 0 },
};
