import type { Resolvers } from '../core/schema.ts';
import { fileAddress } from '../core/uploads.ts';
import type { Store } from './tables.ts';

export const resolvers: Resolvers = {
  StoreNode: {
    imageLink: ({ imageLink }: Store, _, { origin }) => fileAddress(origin, imageLink),
  },
};
