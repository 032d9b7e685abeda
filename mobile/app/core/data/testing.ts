import {
  ApolloLink,
  Observable,
  type OperationVariables,
  type TypedDocumentNode,
} from '@apollo/client';
import { print } from '@apollo/client/utilities';
import { HEADERS } from 'backend/schema/headers';
import {
  execute,
  type GraphQLOutputType,
  isEnumType,
  isListType,
  isNonNullType,
  isScalarType,
} from 'graphql';
import { schema } from '../../../jest/schema';
import { startFlow } from '../store/testing';
import { client } from './inside/requests/client';
import { createLinks } from './inside/requests/links';

/** The fields of an answer that a test cares about. The schema fills in the others. */
export type Fields<Data> = Data extends readonly (infer Item)[]
  ? readonly Fields<Item>[]
  : Data extends object
    ? { [Name in keyof Data]?: Fields<Data[Name]> }
    : Data;

const EMPTY: Record<string, unknown> = { Int: 0, Float: 0, Boolean: false };
let lastId = 1000;

/** Null where the schema allows it, else the smallest valid value. */
function leastValue(type: GraphQLOutputType): unknown {
  if (!isNonNullType(type)) return null;
  const { ofType } = type;
  if (isListType(ofType)) return [];
  if (isEnumType(ofType)) return ofType.getValues()[0].value;
  if (!isScalarType(ofType)) return {};
  if (ofType.name !== 'ID') return EMPTY[ofType.name] ?? '';
  lastId += 1;
  return String(lastId);
}

type Answer = (variables: never) => Promise<unknown>;
const answers = new Map<string, Answer>();
const lastHeaders = new Map<string, Record<string, string>>();

const textOf = (document: TypedDocumentNode<unknown, never>) =>
  print(client.documentTransform.transformDocument(document));

/** Returns how old the change was when this mutation was sent last. */
export const ageOfLast = (mutation: TypedDocumentNode<unknown, never>) =>
  Number(lastHeaders.get(textOf(mutation))?.[HEADERS.madeSecondsAgo]);

let isConnected = true;
afterEach(() => {
  isConnected = true;
});

/**
 * Until the end of the test, all requests fail. A single failed one is sent again after some seconds,
 * and a busy machine may need longer for the test.
 */
export function loseConnection() {
  isConnected = false;
}

async function respond(operation: ApolloLink.Operation) {
  if (!isConnected) throw OFFLINE;
  const { query, variables, operationName } = operation;
  lastHeaders.set(print(query), operation.getContext().headers);
  const answer = answers.get(print(query));
  if (!answer) throw new Error(`This test has no answer for ${operationName}: see answerTo()`);
  const fields = await answer(variables as never);
  const result = await execute({
    schema,
    document: query,
    variableValues: variables,
    rootValue: fields,
    fieldResolver: (source, _args, _context, { path, returnType }) =>
      source[path.key] ?? leastValue(returnType),
  });
  if (result.errors) throw result.errors[0];
  const { extensions } = (fields ?? {}) as { extensions?: Record<string, unknown> };
  return extensions ? { ...result, extensions } : result;
}

const testNetwork = new ApolloLink(
  operation =>
    new Observable(observer => {
      respond(operation).then(
        result => {
          observer.next(result);
          observer.complete();
        },
        error => observer.error(error),
      );
    }),
);

client.setLink(createLinks(testNetwork));
// The client's links read from the store whether a user is signed in. A test may start a store of
// its own.
startFlow(function* nothing() {});

/**
 * Sets the back end's answer to this document. Only the network is replaced: the client, its cache
 * and its links are the real ones. Returns a mock, which records the variables of each request and
 * can be given other answers:
 *
 *     const remove = answerTo(REMOVE_MUTATION, { removePurchases: { success: true } });
 *     remove.mockRejectedValueOnce(OFFLINE);
 *     expect(remove).toHaveBeenCalledWith({ purchaseIds: ['7'] });
 */
export function answerTo<Data, Variables extends OperationVariables>(
  document: TypedDocumentNode<Data, Variables>,
  fields: Fields<Data> = {} as Fields<Data>,
) {
  const answer = jest.fn<Promise<Fields<Data>>, [Variables]>(async () => fields);
  answers.set(textOf(document), answer);
  return answer;
}

/** The error of a request without a connection. */
export const OFFLINE = new TypeError('Network request failed');

/** The error of a request that the back end couldn't answer because of a fault of its own. */
export const FAULT = new Error('Unexpected error.');
