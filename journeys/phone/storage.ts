import { DatabaseSync, type SQLInputValue, type SQLOutputValue } from 'node:sqlite';
import { Cookies } from './cookies.ts';

type Row = SQLOutputValue[];

/** What a phone keeps when the application's process ends. */
export class Storage {
  readonly database = new DatabaseSync(':memory:');
  /** The secrets, by the name of their service and their key. */
  readonly secrets = new Map<string, string>();
  /** How often the key store will fail before it works again. */
  secretFailures = 0;
  readonly cookies = new Cookies();
  /** The background tasks that the system starts, with their options. */
  readonly tasks = new Map<string, { minimumInterval?: number }>();

  /** Returns a record of the application's own storage. */
  record(key: string) {
    return this.database.prepare('SELECT value FROM storage WHERE key = ?').get(key)?.value;
  }

  /** Returns what its user has changed, and the back end has not answered yet. */
  unsentChanges(): { madeAt: number; data: object }[] {
    const stored = this.database
      .prepare("SELECT value FROM storage WHERE key LIKE 'changes of user %'")
      .get();
    return JSON.parse(String(stored?.value ?? '{}')).unsent ?? [];
  }
}

/** The classes of `expo-sqlite`, on a real database. */
export function databaseClasses({ database }: Storage) {
  class NativeDatabase {
    initSync() {}
    async initAsync() {}
    async closeAsync() {}
    async execAsync(sql: string) {
      database.exec(sql);
    }
    prepareSync(statement: NativeStatement, sql: string) {
      statement.sql = sql;
    }
    async prepareAsync(statement: NativeStatement, sql: string) {
      statement.sql = sql;
    }
  }

  class NativeStatement {
    sql = '';
    private rows: Row[] = [];

    runSync(_: NativeDatabase, values: Record<string, SQLInputValue>) {
      const statement = database.prepare(this.sql);
      this.rows = statement.all(...Object.values(values)).map(row => Object.values(row));
      const { id, changes } = database
        .prepare('SELECT last_insert_rowid() AS id, changes() AS changes')
        .get() as Record<'id' | 'changes', number>;
      return { lastInsertRowId: id, changes, firstRowValues: this.rows.shift() ?? [] };
    }
    async runAsync(owner: NativeDatabase, values: Record<string, SQLInputValue>) {
      return this.runSync(owner, values);
    }
    async stepAsync() {
      return this.rows.shift() ?? null;
    }
    async getAllAsync() {
      return this.rows.splice(0);
    }
    async getColumnNamesAsync() {
      return database
        .prepare(this.sql)
        .columns()
        .map(({ name }) => name);
    }
    async resetAsync() {}
    async finalizeAsync() {}
  }

  return { NativeDatabase, NativeStatement, NativeSession: class {} };
}
