import { one } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { refuse } from '../core/refusals/errors.ts';
import { settings } from '../core/settings.ts';

/** Call this before others can read what a user has written. */
export function checkMayPublish({ id }: Pick<User, 'id'>) {
  if (!one`SELECT 1 FROM silencedAuthors WHERE userId = ${id}`) return;
  refuse(
    `You can’t publish anything, because others have reported what you wrote. If that is wrong, please write to ${settings.supportEmail}.`,
  );
}
