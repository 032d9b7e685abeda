import {
  defaultFieldResolver,
  type GraphQLSchema,
  getNamedType,
  getNullableType,
  isCompositeType,
  isListType,
  isObjectType,
} from 'graphql';
import { keepVersion } from '../changes/answerVersions.ts';
import type { Turn } from '../processes/turns.ts';
import type { Context } from './context.ts';

/** The fields of each answer that wait for its next turn. There can be hundreds of thousands. */
const fieldsOf = new WeakMap<Turn, (() => void)[]>();

/**
 * Goes on with one field after the other. When the request has used up its time, the rest is given
 * up.
 */
async function workOff(turn: Turn, fields: (() => void)[]) {
  for (let next = 0; next < fields.length; next++) {
    while (turn.isOver()) {
      await turn.next();
      if (turn.isUsedUp) return turn.giveUp();
    }
    fields[next]();
    // What follows from this field belongs to the same turn.
    await null;
  }
  fieldsOf.delete(turn);
}

const inNextTurn = <Answer>(turn: Turn, answer: () => Answer) =>
  new Promise<Answer>((resolve, reject) => {
    const answerField = () => {
      try {
        resolve(answer());
      } catch (error) {
        reject(error);
      }
    };
    const waiting = fieldsOf.get(turn);
    if (waiting) {
      waiting.push(answerField);
      return;
    }
    const fields = [answerField];
    fieldsOf.set(turn, fields);
    workOff(turn, fields);
  });

/** The fields of all its items would begin at once. */
const LONG_LIST = 100;

/**
 * Begins a long list item by item, and an object in the next turn if this one is over: a
 * loader finds thousands.
 */
function beginInTurns(turn: Turn, found: unknown): unknown {
  if (found instanceof Promise)
    return found.then(loaded =>
      turn.isOver()
        ? inNextTurn(turn, () => beginInTurns(turn, loaded))
        : beginInTurns(turn, loaded),
    );
  if (!Array.isArray(found) || found.length <= LONG_LIST) return found;
  return found.map(item => inNextTurn(turn, () => item));
}

/**
 * Lets other requests go on between the fields of an answer that takes long, and
 * between several changes.
 */
export function interruptAnswers(schema: GraphQLSchema) {
  for (const type of Object.values(schema.getTypeMap())) {
    if (!isObjectType(type) || type.name.startsWith('__')) continue;
    for (const field of Object.values(type.getFields())) {
      const hasFields = isCompositeType(getNamedType(field.type));
      const hasItems = hasFields && isListType(getNullableType(field.type));
      const resolve = field.resolve ?? (hasItems ? defaultFieldResolver : undefined);
      if (!resolve) continue;
      field.resolve = (row, given, context: Context, info) => {
        const { turn } = context;
        if (!turn) return resolve(row, given, context, info);
        const answer = () => {
          const found = resolve(row, given, context, info);
          return hasFields ? beginInTurns(turn, found) : found;
        };
        if (!turn.isOver()) return answer();
        const isOfChange = info.operation.operation === 'mutation' && info.path.prev;
        if (isOfChange) keepVersion(context);
        return inNextTurn(turn, answer);
      };
    }
  }
  return schema;
}
