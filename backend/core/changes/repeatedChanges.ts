import { defaultFieldResolver, type GraphQLSchema, getNamedType } from 'graphql';
import { one, run, transaction } from '../database/database.ts';
import { defineTables } from '../database/databaseUpdates.ts';
import type { Context } from '../graphql/context.ts';
import { overtakenFields } from './changeTimes.ts';

// If the answer to a change gets lost, the device sends the change again with the same id. It then gets
// the first answer, and the change isn't made twice. The ids are stored together with what was changed,
// so this also holds if the server has stopped in between.

defineTables(`
  CREATE TABLE answeredChanges (
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    changeId TEXT NOT NULL,
    answer TEXT NOT NULL,
    overtaken TEXT NOT NULL DEFAULT '[]',
    answeredAt TEXT NOT NULL,
    PRIMARY KEY (userId, changeId)
  ) WITHOUT ROWID;
`);

/**
 * These answers contain session tokens or signed addresses, which aren't stored. Asking for them
 * again does no harm.
 */
const WITH_SECRETS = new Set([
  'AssociateAccountPayload',
  'SignInPayload',
  'SocialSignInPayload',
  'UploadUrlPayload',
]);

type MutationAnswer = { success?: boolean; ok?: boolean } | null | undefined;

/** Fields that are functions are called, because only their results can be stored. */
const storedText = (answer: MutationAnswer) =>
  JSON.stringify(answer ?? null, (_, value) => (typeof value === 'function' ? value() : value));

/**
 * Stores the answer to the present change, if it has an id. Call this within the transaction of a change
 * that has waited for something before. All others are stored by themselves.
 */
export function keepAnswer({ user, changeId, overtaken }: Context, answer: MutationAnswer) {
  // Nothing was changed, and the same may be possible later.
  if (!user || !changeId || answer?.success === false || answer?.ok === false) return;
  run(
    `INSERT OR IGNORE INTO answeredChanges (userId, changeId, answer, overtaken, answeredAt)
     SELECT id, ?, ?, ?, ? FROM users WHERE id = ?`,
    changeId,
    storedText(answer),
    overtaken ?? [],
    new Date().toISOString(),
    user.id,
  );
}

/** Changes that wait for something, such as a photo that is read. */
const underWay = new Map<string, Promise<MutationAnswer>>();

type Answered = MutationAnswer | Promise<MutationAnswer>;

function answerOnce(context: Context, change: () => Answered) {
  const { user, changeId } = context;
  if (!user || !changeId) return change();
  const known = one<{ answer: string; overtaken: string }>(
    'SELECT answer, overtaken FROM answeredChanges WHERE userId = ? AND changeId = ?',
    user.id,
    changeId,
  );
  context.isRepeated = known !== undefined;
  if (known) {
    context.overtaken = JSON.parse(known.overtaken);
    return JSON.parse(known.answer);
  }

  const key = `${user.id} ${changeId}`;
  const waiting = underWay.get(key);
  if (waiting) return waiting;
  const answer = transaction(() => {
    const answered = change();
    if (!(answered instanceof Promise)) keepAnswer(context, answered);
    return answered;
  });
  if (!(answer instanceof Promise)) return answer;
  const kept = answer
    .then(answered => {
      keepAnswer(context, answered);
      return answered;
    })
    .finally(() => underWay.delete(key));
  underWay.set(key, kept);
  return kept;
}

export function answerRepeatedChanges(schema: GraphQLSchema) {
  for (const field of Object.values(schema.getMutationType()?.getFields() ?? {})) {
    if (WITH_SECRETS.has(getNamedType(field.type).name)) continue;
    const resolve = field.resolve ?? defaultFieldResolver;
    field.resolve = (row, given, context, info) => {
      const change = () => {
        context.overtaken = [];
        return overtakenFields.run(context.overtaken, () =>
          resolve(row, given, context, info),
        ) as Answered;
      };
      // The id belongs to the whole request, and devices send each change in a request of its own.
      const isOnlyChange = info.operation.selectionSet.selections.length === 1;
      return isOnlyChange ? answerOnce(context, change) : change();
    };
  }
  return schema;
}

export const forgetAnsweredChanges = (before: string) =>
  run('DELETE FROM answeredChanges WHERE answeredAt < ?', before);
