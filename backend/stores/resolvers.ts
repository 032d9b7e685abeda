import { defineResolvers } from '../core/resolvers.ts';
import { fileAddress } from '../core/uploads.ts';

export const resolvers = defineResolvers({
  StoreNode: {
    imageLink: ({ imageLink }, _, { origin }) => fileAddress(origin, imageLink),
  },
});
