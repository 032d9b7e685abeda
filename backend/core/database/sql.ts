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
}

const isList = (value: Value): value is readonly unknown[] => Array.isArray(value);

export function stored(value: Value): SQLInputValue {
  if (value === undefined) return null;
  if (typeof value === 'boolean') return Number(value);
  return isList(value) ? JSON.stringify(value) : value;
}

/** The texts of templates that contain only values, so that each is put together once. */
const known = new WeakMap<TemplateStringsArray, string>();

function textOf(texts: TemplateStringsArray, parts: readonly (Sql | Value)[]) {
  if (parts.some(part => part instanceof Sql)) {
    return texts.reduce((text, next, index) => {
      const part = parts[index - 1];
      return text + (part instanceof Sql ? part.text : '?') + next;
    });
  }
  let text = known.get(texts);
  if (text === undefined) {
    text = texts.join('?');
    known.set(texts, text);
  }
  return text;
}

/**
 * Writes a part of a statement: sql`householdId = ${id}`. Other parts are put in as they are.
 * Everything else is a value, so nothing that people type can change what a statement does.
 */
export const sql = (texts: TemplateStringsArray, ...parts: (Sql | Value)[]) =>
  new Sql(
    textOf(texts, parts),
    parts.flatMap(part => (part instanceof Sql ? part.values : stored(part))),
  );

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
