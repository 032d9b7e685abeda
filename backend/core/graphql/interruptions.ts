import { type GraphQLSchema, isObjectType } from 'graphql';
import type { Turn } from '../processes/turns.ts';
import type { Context } from './context.ts';

/** All fields that wait go on at the same time, and the first of them may use up the turn again. */
async function inNextTurn<Answer>(turn: Turn, answer: () => Answer) {
  while (turn.isOver() && !turn.isUsedUp) await turn.next();
  return answer();
}

/**
 * Lets other requests go on between the fields of a query that takes long, and between several changes. One
 * change isn't interrupted: its answer must not miss what somebody else changes meanwhile.
 */
export function interruptQueries(schema: GraphQLSchema) {
  for (const type of Object.values(schema.getTypeMap())) {
    if (!isObjectType(type) || type.name.startsWith('__')) continue;
    for (const field of Object.values(type.getFields())) {
      const { resolve } = field;
      if (!resolve) continue;
      field.resolve = (row, given, context: Context, info) => {
        const { turn } = context;
        const mayWait = info.operation.operation === 'query' || !info.path.prev;
        return turn?.isOver() && mayWait
          ? inNextTurn(turn, () => resolve(row, given, context, info))
          : resolve(row, given, context, info);
      };
    }
  }
  return schema;
}
