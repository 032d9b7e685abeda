import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { GraphQLResolveInfo } from 'graphql';
import { userById } from '../../accounts/accounts.ts';
import { argumentsOf, schema } from '../testing/testingEveryOperation.ts';
import { nora } from '../testing/testingNora.ts';
import { contextOf } from './context.ts';
import { WAITING } from './documentLimits.ts';

test('whatever waits for something else is alone in its document', async () => {
  // These only wait for their next turn.
  const inTurns = ['processWebViewInvoiceResponsesMutation'];
  const fields = schema.getMutationType()?.getFields() ?? {};
  const waiting = Object.values(fields).filter(field => {
    const info = { operation: { selectionSet: { selections: [] } } } as unknown;
    const context = contextOf(userById(nora.id) ?? null);
    const given = argumentsOf(['mutation', field]);
    try {
      const answer = field.resolve?.(undefined, given, context, info as GraphQLResolveInfo);
      if (!(answer instanceof Promise)) return false;
      answer.catch(() => {});
      return true;
    } catch {
      return false;
    }
  });
  assert.deepEqual(
    waiting.map(({ name }) => name).filter(name => !WAITING.has(name) && !inTurns.includes(name)),
    [],
    'Add these to WAITING in documentLimits.ts',
  );
});
