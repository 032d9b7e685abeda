import type { Plugin } from 'graphql-yoga';
import { forEachRow } from './rows.ts';

/**
 * A device that reads a list again sends the fingerprints of the rows that it has. For rows that are
 * unchanged, the answer has only the fingerprint: a few kilobytes instead of several hundred.
 */
export const knownRows: Plugin = {
  onExecute({ args }) {
    const named: unknown = args.contextValue.params.extensions?.knownRows;
    if (!Array.isArray(named)) return;
    const known = new Set(named);
    return {
      onExecuteDone({ result, setResult }) {
        if (!('data' in result)) return;
        const fingerprints = new Map<unknown, string>();
        forEachRow(result.data, (row, fingerprint) => {
          if (known.has(fingerprint)) fingerprints.set(row, fingerprint);
        });
        const shortened = (value: unknown): unknown => {
          if (!value || typeof value !== 'object') return value;
          if (Array.isArray(value))
            return value.map(row => fingerprints.get(row) ?? shortened(row));
          return Object.fromEntries(
            Object.entries(value).map(([name, field]) => [name, shortened(field)]),
          );
        };
        setResult({ ...result, data: shortened(result.data) as typeof result.data });
      },
    };
  },
};
