import type { Context } from './context.ts';
import { refuse } from './errors.ts';

/** Stands in for operations of the contract that have no resolver yet. */
export const notYet = (...fields: string[]) =>
  Object.fromEntries(
    fields.map(field => [
      field,
      (_: unknown, __: unknown, context: Context) => {
        context.requireUser();
        return refuse('This is not available yet');
      },
    ]),
  );
