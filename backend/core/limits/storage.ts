import { defaultFieldResolver, type GraphQLSchema } from 'graphql';
import { scalar } from '../database/database.ts';
import type { Context } from '../graphql/context.ts';
import { refuse } from '../graphql/errors.ts';
import { type Caller, callerLimit } from './callerLimit.ts';

const MEGABYTE = 1024 * 1024;
const DAY_MINUTES = 24 * 60;

/** How much larger somebody may make the database. A household with 5,000 purchases has about 2 MB. */
const growth = callerLimit({
  perUser: 50 * MEGABYTE,
  perNetwork: 200 * MEGABYTE,
  minutes: DAY_MINUTES,
});

/** Unlike the quota of unused pictures, this also counts those that are used, or deleted since. */
const pictures = callerLimit({
  perUser: 1000 * MEGABYTE,
  perNetwork: 4000 * MEGABYTE,
  minutes: DAY_MINUTES,
});

const FULL = 'You have stored more today than anybody needs. Please try again tomorrow.';

export const mayStorePicture = (caller: Caller, bytes: number) => pictures.allow(caller, bytes);

const databaseBytes = () =>
  (scalar<number>('PRAGMA page_count') ?? 0) * (scalar<number>('PRAGMA page_size') ?? 0);

/**
 * Measures what each operation adds to the database, because a short request can copy a long recipe a
 * hundred times. Searches are stored, too.
 */
export function limitGrowth(schema: GraphQLSchema) {
  for (const type of [schema.getQueryType(), schema.getMutationType()]) {
    for (const field of Object.values(type?.getFields() ?? {})) {
      const resolve = field.resolve ?? defaultFieldResolver;
      field.resolve = (row, given, context: Context, info) => {
        const isChange = type === schema.getMutationType();
        if (isChange && growth.isUsedUp(context)) refuse(FULL, 'UNAVAILABLE');
        const before = databaseBytes();
        try {
          return resolve(row, given, context, info);
        } finally {
          const added = databaseBytes() - before;
          if (added > 0) growth.add(context, added);
        }
      };
    }
  }
  return schema;
}
