import {
  defaultFieldResolver,
  GraphQLError,
  type GraphQLOutputType,
  type GraphQLSchema,
  getNamedType,
  getNullableType,
  isListType,
  isObjectType,
} from 'graphql';
import type { Plugin } from 'graphql-yoga';
import type { Context } from './context.ts';
import { TOO_MUCH } from './documentLimits.ts';

/** The application's largest answer, the pantry of a big household, has a fifth of this. */
const MOST_ROWS = 50_000;

/** The number of rows in each answer, by the context of its operation. */
const rowsAnswered = new WeakMap<Context, number>();

const asksForTooMuch = (context: Context) =>
  (rowsAnswered.get(context) ?? 0) > MOST_ROWS || (context.turn?.isUsedUp ?? false);

function countRows<Answer>(context: Context, answer: Answer) {
  if (Array.isArray(answer)) {
    rowsAnswered.set(context, (rowsAnswered.get(context) ?? 0) + answer.length);
  }
  return answer;
}

/** Returns the empty list that replaces one beyond the limit. */
function emptyListOf(type: GraphQLOutputType) {
  const named = getNamedType(type);
  if (!isObjectType(named)) return null;
  if (isListType(getNullableType(type))) return [];
  return named.getFields().edges ? { edges: [] } : null;
}

/**
 * Lists within lists multiply: a few lines can ask for every purchase of every category of every
 * purchase. The rows of an answer are therefore counted. Beyond the limit all further lists are
 * empty, and the operation ends with an error.
 */
export function limitRows(schema: GraphQLSchema) {
  for (const type of Object.values(schema.getTypeMap())) {
    if (!isObjectType(type) || type.name.startsWith('__')) continue;
    for (const field of Object.values(type.getFields())) {
      const emptyList = emptyListOf(field.type);
      if (!emptyList) continue;
      const resolve = field.resolve ?? defaultFieldResolver;
      field.resolve = (row, given, context, info) => {
        if (asksForTooMuch(context)) return emptyList;
        const answer = resolve(row, given, context, info);
        return answer instanceof Promise
          ? answer.then(list => countRows(context, list))
          : countRows(context, answer);
      };
    }
  }
  return schema;
}

export const rowLimit: Plugin = {
  onExecute: ({ args }) => ({
    onExecuteDone({ setResult }) {
      const context = args.contextValue as unknown as Context;
      if (asksForTooMuch(context)) setResult({ errors: [new GraphQLError(TOO_MUCH)] });
    },
  }),
};
