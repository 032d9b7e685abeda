import type { SQLInputValue } from 'node:sqlite';

/**
 * The values that a statement accepts. Flags are stored as 0 and 1, and a missing value as NULL. A
 * list becomes JSON: `id IN ${ids}` looks into it, and `json_each(${ids})` returns its entries as
 * rows.
 */
export type Value = SQLInputValue | boolean | undefined | readonly unknown[];

/** A statement or a part of one, with its values. */
export class Sql {
  readonly text: string;
  readonly values: readonly SQLInputValue[];

  constructor(text: string, values: readonly SQLInputValue[] = []) {
    this.text = text;
    this.values = values;
  }

  /** Lets a text contain a part without values, such as the definition of a table. */
  toString() {
    if (this.values.length > 0) throw new Error(`The values are missing in ${this.text}`);
    return this.text;
  }

  /** For callers that still pass the text and the values apart. */
  *[Symbol.iterator](): Generator<SQLInputValue> {
    yield this.text;
    yield* this.values;
  }
}

const isList = (value: Value): value is readonly unknown[] => Array.isArray(value);

export function stored(value: Value): SQLInputValue {
  if (value === undefined) return null;
  if (typeof value === 'boolean') return Number(value);
  return isList(value) ? JSON.stringify(value) : value;
}

/**
 * Writes a part of a statement: sql`householdId = ${id}`. Other parts are put in as they are.
 * Everything else is a value, so nothing that people type can change what a statement does.
 */
export function sql(texts: TemplateStringsArray, ...parts: (Sql | Value)[]) {
  let text = texts[0];
  const values: SQLInputValue[] = [];
  parts.forEach((part, index) => {
    if (part instanceof Sql) {
      text += part.text;
      values.push(...part.values);
    } else {
      text += '?';
      values.push(stored(part));
    }
    text += texts[index + 1];
  });
  return new Sql(text, values);
}

export const joined = (
  parts: readonly Sql[],
  separator: ' AND ' | ' UNION ' | ' UNION ALL ' | ', ',
) =>
  new Sql(
    parts.map(({ text }) => text).join(separator),
    parts.flatMap(({ values }) => values),
  );

/** Names tables or columns, which can't be values. */
export const named = (...names: string[]) =>
  new Sql(names.map(name => `"${name.replaceAll('"', '""')}"`).join(', '));
