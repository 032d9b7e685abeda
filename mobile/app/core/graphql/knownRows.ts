import { ApolloLink } from '@apollo/client';
import { map } from 'rxjs';
import { forEachRow } from '../../../../backend/core/rows';

type Data = ApolloLink.Result['data'];

/**
 * Reads a list again without loading its unchanged rows: the request holds the fingerprints of the known
 * rows, and the answer has the fingerprint in place of each row that is still the same.
 */
export const knownRows = new ApolloLink((operation, forward) => {
  const { client, query, variables } = operation;
  const rows = new Map<unknown, unknown>();
  if (operation.operationType === 'query' && !variables.endCursor) {
    forEachRow(client.readQuery({ query, variables }), (row, fingerprint) =>
      rows.set(fingerprint, row),
    );
  }
  if (rows.size === 0) return forward(operation);

  operation.extensions = { ...operation.extensions, knownRows: [...rows.keys()] };
  operation.setContext({ http: { includeExtensions: true } });
  const completed = (value: unknown): unknown => {
    if (!value || typeof value !== 'object') return value;
    if (Array.isArray(value)) return value.map(row => rows.get(row) ?? completed(row));
    return Object.fromEntries(
      Object.entries(value).map(([name, field]) => [name, completed(field)]),
    );
  };
  return forward(operation).pipe(
    map(answer => ({ ...answer, data: completed(answer.data) as Data })),
  );
});
