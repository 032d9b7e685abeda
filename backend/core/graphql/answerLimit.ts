import {
  defaultFieldResolver,
  type ExecutionArgs,
  GraphQLError,
  type GraphQLNamedType,
  type GraphQLOutputType,
  type GraphQLResolveInfo,
  type GraphQLSchema,
  getNamedType,
  getNullableType,
  isListType,
  isObjectType,
  Kind,
  type SelectionSetNode,
} from 'graphql';
import type { Plugin } from 'graphql-yoga';
import { connection } from './connections.ts';
import type { Context } from './context.ts';
import { TOO_MUCH } from './documentLimits.ts';

/** The application's largest answer, a pantry with 2000 purchases, has a third of this. */
const MOST_VALUES = 700_000;

/** Each row takes as much time as several values. */
const VALUES_OF_ROW = 5;

/** Most households have no answer that is larger. */
const MANY_VALUES = 20_000;

/** Three times as much as that pantry, with the names of its fields. */
const MOST_LETTERS = 20_000_000;

/** The number of values in each answer, by the context of its operation. */
const valuesAnswered = new WeakMap<Context, number>();

const asksForTooMuch = (context: Context) =>
  (valuesAnswered.get(context) ?? 0) > MOST_VALUES || (context.turn?.isUsedUp ?? false);

/** The same documents are sent again and again. */
const valuesSelected = new WeakMap<SelectionSetNode, number>();

/** Returns how many values the answer has for one object. Lists in it are counted by themselves. */
function valuesIn(
  set: SelectionSetNode | undefined,
  type: GraphQLNamedType,
  fragments: GraphQLResolveInfo['fragments'],
): number {
  if (!set || !isObjectType(type)) return 0;
  const known = valuesSelected.get(set);
  if (known !== undefined) return known;
  let values = 0;
  for (const selection of set.selections) {
    if (selection.kind === Kind.FRAGMENT_SPREAD) {
      values += valuesIn(fragments[selection.name.value].selectionSet, type, fragments);
    } else if (selection.kind === Kind.INLINE_FRAGMENT) {
      values += valuesIn(selection.selectionSet, type, fragments);
    } else {
      const answered = type.getFields()[selection.name.value]?.type;
      const isList = answered && isListType(getNullableType(answered));
      values += 1;
      if (answered && !isList) {
        values += valuesIn(selection.selectionSet, getNamedType(answered), fragments);
      }
    }
  }
  valuesSelected.set(set, values);
  return values;
}

function countValues<Answer>(context: Context, answer: Answer, info: GraphQLResolveInfo) {
  if (!Array.isArray(answer)) return answer;
  const type = getNamedType(info.returnType);
  const inEach = info.fieldNodes.reduce(
    (sum, { selectionSet }) => sum + valuesIn(selectionSet, type, info.fragments),
    VALUES_OF_ROW,
  );
  const values = (valuesAnswered.get(context) ?? 0) + answer.length * inEach;
  valuesAnswered.set(context, values);
  if (values > MANY_VALUES) context.turn?.becomesLarge();
  return asksForTooMuch(context) ? [] : answer;
}

/** Returns the empty list that replaces one beyond the limit. */
function emptyListOf(type: GraphQLOutputType) {
  const named = getNamedType(type);
  if (!isObjectType(named)) return null;
  if (isListType(getNullableType(type))) return [];
  return named.getFields().edges ? connection([]) : null;
}

/**
 * Lists within lists multiply: a few lines can ask for every purchase of every category of every
 * purchase. The values of an answer are therefore counted. The list that exceeds the limit and all
 * further ones are empty, and the operation ends with an error.
 */
export function limitAnswers(schema: GraphQLSchema) {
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
          ? answer.then(list => countValues(context, list, info))
          : countValues(context, answer, info);
      };
    }
  }
  return schema;
}

/**
 * A long text needs little memory until it is written into the answer hundreds of
 * times, under other names.
 */
function hasTooManyLetters(answer: unknown) {
  let letters = 0;
  const waiting = [answer];
  while (waiting.length > 0 && letters <= MOST_LETTERS) {
    const value = waiting.pop();
    if (typeof value === 'string') letters += value.length;
    else if (Array.isArray(value)) for (const part of value) waiting.push(part);
    else if (typeof value === 'object' && value !== null) {
      for (const [name, part] of Object.entries(value)) {
        letters += name.length;
        waiting.push(part);
      }
    }
  }
  return letters > MOST_LETTERS;
}

export const answerLimit: Plugin = {
  onExecute({ args, executeFn, setExecuteFn }) {
    const context = args.contextValue as unknown as Context;
    const { turn } = context;
    setExecuteFn(async (operation: ExecutionArgs) => {
      try {
        const executed = executeFn(operation);
        const answer = await (turn ? Promise.race([executed, turn.givenUp]) : executed);
        const isTooLarge = !answer || asksForTooMuch(context) || hasTooManyLetters(answer.data);
        return isTooLarge ? { errors: [new GraphQLError(TOO_MUCH)] } : answer;
      } finally {
        turn?.end();
      }
    });
  },
};
