import {
  defaultFieldResolver,
  GraphQLError,
  type GraphQLOutputType,
  type GraphQLSchema,
  getNamedType,
  getNullableType,
  isListType,
  isObjectType,
  Kind,
  type SelectionSetNode,
  type ValidationContext,
} from 'graphql';
import type { Plugin } from 'graphql-yoga';

/** The application's largest document asks for a tenth of this. */
const MOST_FIELDS = 1000;
const MOST_TOKENS = 5000;
/** The application's largest answer, the pantry of a big household, has a fifth of it. */
const MOST_ROWS = 50_000;

const TOO_MUCH = 'This asks for too much at once';

/** Fields are counted as they are answered: a few fragments that name each other twice ask for millions. */
function fieldLimit(context: ValidationContext) {
  const inFragments = new Map<string, number>();

  function fieldsOfFragment(name: string) {
    const known = inFragments.get(name);
    if (known !== undefined) return known;
    // A fragment that contains itself is refused by another rule; here it only has to come to an end.
    inFragments.set(name, 0);
    const fields = fieldsOf(context.getFragment(name)?.selectionSet);
    inFragments.set(name, fields);
    return fields;
  }

  const fieldsOf = (set?: SelectionSetNode): number =>
    (set?.selections ?? []).reduce(
      (total, selection) =>
        total +
        (selection.kind === Kind.FRAGMENT_SPREAD
          ? fieldsOfFragment(selection.name.value)
          : Number(selection.kind === Kind.FIELD) + fieldsOf(selection.selectionSet)),
      0,
    );

  return {
    OperationDefinition({ selectionSet }: { selectionSet: SelectionSetNode }) {
      if (fieldsOf(selectionSet) > MOST_FIELDS) {
        context.reportError(new GraphQLError(TOO_MUCH));
      }
    },
  };
}

const rowsAnswered = new WeakMap<object, number>();

const asksForTooMuch = (context: object) => (rowsAnswered.get(context) ?? 0) > MOST_ROWS;

function countRows<Answer>(context: object, answer: Answer) {
  if (Array.isArray(answer)) {
    rowsAnswered.set(context, (rowsAnswered.get(context) ?? 0) + answer.length);
  }
  return answer;
}

/** What stands in place of a list that is not read any more. */
function emptyListOf(type: GraphQLOutputType) {
  const named = getNamedType(type);
  if (!isObjectType(named)) return null;
  if (isListType(getNullableType(type))) return [];
  return named.getFields().edges ? { edges: [] } : null;
}

/**
 * Lists within lists multiply: a few lines can ask for every purchase of every category of every purchase.
 * Rows are counted as they are answered; beyond the limit all further lists are empty, and the operation
 * is refused as soon as it has come to its end.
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

/** Keeps one document from making everyone else wait. */
export const documentLimits: Plugin = {
  onParse({ parseFn, setParseFn }) {
    setParseFn((source, options) => parseFn(source, { ...options, maxTokens: MOST_TOKENS }));
  },
  onValidate({ addValidationRule }) {
    addValidationRule(fieldLimit);
  },
  onExecute: ({ args }) => ({
    onExecuteDone({ setResult }) {
      if (asksForTooMuch(args.contextValue)) setResult({ errors: [new GraphQLError(TOO_MUCH)] });
    },
  }),
};
