import type { IncomingMessage, ServerResponse } from 'node:http';
import { GraphQLError, type GraphQLSchema } from 'graphql';
import { createYoga, type GraphQLParams, maskError } from 'graphql-yoga';
import { countSession, noteTimeZone } from './accounts/accounts.ts';
import { sessionOf } from './accounts/tokens.ts';
import { answerVersions } from './core/changes/answerVersions.ts';
import { serverTime } from './core/changes/timeOfChange.ts';
import { isDiskTrouble } from './core/database/database.ts';
import { contextOf } from './core/graphql/context.ts';
import { documentLimits } from './core/graphql/documentLimits.ts';
import { rowLimit } from './core/graphql/rowLimit.ts';
import { assembleSchema } from './core/graphql/schema.ts';
import { settings } from './core/settings.ts';
import { callerAddress } from './core/web/callerAddress.ts';
import { compressedAnswers } from './core/web/compressedAnswers.ts';
import { applyTrouble } from './devLevers.ts';
import { queueSkippedHours } from './notifications/queueDueMessages.ts';

/** The greatest size of a request, which is enough for thousands of ids. */
const MOST_BYTES = 1_000_000;
/**
 * The greatest size of a request by a signed-in user, which is enough for ten orders on pages of a
 * retailer.
 */
const MOST_BYTES_OF_USERS = 12_000_000;

/** Devices send UUIDs. */
const LONGEST_ID = 36;

const DISK_TROUBLE = 'The server can’t save anything now. Please try again later.';

const tokenIn = (authorization?: string | null) => authorization?.replace(/^Bearer /, '');

async function isFromUser({ headers }: IncomingMessage) {
  try {
    return !!(await sessionOf(tokenIn(headers.authorization) ?? '')).user;
  } catch {
    return false;
  }
}

export async function graphqlHandler() {
  const schema = await assembleSchema();
  const handler = handlerOf(schema, MOST_BYTES);
  const handlerOfUsers = handlerOf(schema, MOST_BYTES_OF_USERS);
  return async (request: IncomingMessage, response: ServerResponse) => {
    const isLarge = Number(request.headers['content-length']) > MOST_BYTES;
    return isLarge && (await isFromUser(request))
      ? handlerOfUsers(request, response)
      : handler(request, response);
  };
}

/**
 * A device tells how long ago a change was made, and which time it took for this server's when it
 * said so. This adds the difference: the time on the way, and what the device's clock was set by
 * while the change waited.
 */
function countFromNow({ variables }: GraphQLParams, { headers }: Request) {
  const sentAt = Number(headers.get('server-time'));
  if (!sentAt || !variables) return;
  for (const name of ['madeSecondsAgo', 'seenSecondsAgo']) {
    variables[name] = (variables[name] ?? 0) + (serverTime() - sentAt) / 1000;
  }
}

const handlerOf = (schema: GraphQLSchema, maxRequestBodySize: number) =>
  createYoga<{ req: IncomingMessage }>({
    schema,
    graphqlEndpoint: '/graphql',
    landingPage: false,
    cors: false,
    logging: 'warn',
    requestId: false,
    maxRequestBodySize,
    // Otherwise errors contain a stack trace when NODE_ENV is "development".
    maskedErrors: {
      isDev: false,
      maskError: (error, message, isDev) =>
        isDiskTrouble((error as GraphQLError).originalError)
          ? new GraphQLError(DISK_TROUBLE, { extensions: { code: 'UNAVAILABLE' } })
          : maskError(error, message, isDev),
    },
    plugins: [documentLimits, rowLimit, answerVersions, compressedAnswers],
    context: async ({ request, params, req }) => {
      if (settings.devLevers) await applyTrouble(params.operationName);
      const token = tokenIn(request.headers.get('authorization'));
      const { user = null, session } = token ? await sessionOf(token) : {};
      if (user) {
        countSession(user);
        const formerZone = user.timeZone;
        if (noteTimeZone(user, request.headers.get('time-zone'))) {
          queueSkippedHours(user, formerZone);
        }
        countFromNow(params, request);
      }
      const origin = settings.publicUrl ?? new URL(request.url).origin;
      const changeId = request.headers.get('change-id')?.slice(0, LONGEST_ID);
      return contextOf(user, origin, callerAddress(req), session, changeId);
    },
  });
