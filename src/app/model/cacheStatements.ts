import { parseJson } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { Row, Statement, Value } from "#app/platform/sqliteFile";
import { type CacheTable, cacheTables, type TableName } from "./cacheTables";

const definitionsOf = ({ columns }: CacheTable): string[] => columns.split(", ");
const columnsOf = (table: CacheTable): string[] => definitionsOf(table).map((definition) => definition.split(" ")[0]);
const exists = (value: unknown): boolean => value !== undefined && value !== null;

/** Returns the value to store in a column. */
function storedValue({ json, secret, secretWith }: CacheTable, column: string, record: Fields): Value {
  const value = record[column];
  if (!exists(value)) return null;
  if (json?.includes(column)) return typeof value === "string" ? value : JSON.stringify(value);
  if (typeof value === "boolean") return Number(value);
  // A list with a separate table is stored as "". Numbers become strings: a text column would add ".0" to long ones.
  const text = typeof value === "object" ? "" : String(value);
  return secret?.includes(column) || secretWith?.[column]?.test(text) ? { secret: text } : text;
}

const storedValues = (table: CacheTable, columns: string[], record: Fields): Value[] =>
  columns.map((column) => storedValue(table, column, record));

function insertSql(name: TableName, onConflict = ""): string {
  const table = cacheTables[name];
  const placeholders = definitionsOf(table).map((definition) => {
    const [, empty] = definition.split(" DEFAULT ");
    return empty ? `COALESCE(?, ${empty})` : "?";
  });
  return `INSERT ${onConflict} INTO ${name} (${columnsOf(table)}) SELECT ${placeholders}`;
}

const createTableStatement = (name: TableName): Statement => ({
  sql: `CREATE TABLE IF NOT EXISTS ${name} (id integer PRIMARY KEY AUTOINCREMENT, ${cacheTables[name].columns})`,
});

const names = Object.keys(cacheTables) as TableName[];

export const createTableStatements: Statement[] = names.map(createTableStatement);

/** Updates the columns for which the record has a value, or adds a row. No statements if the record is never stored. */
export function saveStatements(name: TableName, record: Fields): Statement[] {
  const table = cacheTables[name];
  const { key, toRow, updates = columnsOf(table) } = table;
  const row = toRow ? toRow(record) : record;
  if (!row) return [];
  const condition = key ? `${key} = ?` : "TRUE";
  const keys = key ? [storedValue(table, key, row)] : [];
  const changed = updates.filter((column) => exists(row[column]));
  const update = {
    sql: `UPDATE ${name} SET ${changed.map((column) => `${column} = ?`)} WHERE ${condition}`,
    rows: [[...storedValues(table, changed, row), ...keys]],
  };
  const add = {
    sql: `${insertSql(name)} WHERE NOT EXISTS (SELECT 1 FROM ${name} WHERE ${condition})`,
    rows: [[...storedValues(table, columnsOf(table), row), ...keys]],
  };
  return changed.length > 0 ? [update, add] : [add];
}

/** Deletes a record's row, and the rows that depend on it. */
export function deleteStatements(name: TableName, record: Fields): Statement[] {
  const table = cacheTables[name];
  const { key = "", toRow, onDelete = [] } = table;
  const keyValue = storedValue(table, key, (toRow ? toRow(record) : record) ?? {});
  return [...onDelete, `DELETE FROM ${name} WHERE ${key} = ?1`].map((sql) => ({ sql, rows: [[keyValue]] }));
}

/** Replaces all rows of a table, in this order. Omits records that lack a required column, as `saveStatements` does. */
export function replaceStatements(name: TableName, records: Iterable<object>): Statement[] {
  const table = cacheTables[name];
  const columns = columnsOf(table);
  const rows = Array.from(records, (record) => (table.toRow ? table.toRow(record) : record));
  const values = rows.flatMap((row) => (row ? [storedValues(table, columns, row)] : []));
  return [
    { sql: `DROP TABLE IF EXISTS ${name}` },
    createTableStatement(name),
    { sql: insertSql(name, "OR IGNORE"), rows: values },
  ];
}

/** Clears all tables, unless the cached home belongs to this user. */
export function clearUnlessOwnedByStatements(userId: Value): Statement[] {
  // In reverse order, so that `t_user`, which the condition reads, is cleared last.
  return names.toReversed().map((name) => ({
    sql: `DELETE FROM ${name} WHERE NOT EXISTS (SELECT 1 FROM t_user WHERE userId = ?)`,
    rows: [[userId]],
  }));
}

/** Fails if the cached home belongs to another user: the row that it would then insert lacks required columns. */
export const failUnlessOwnedByStatement = (userId: Value): Statement => ({
  sql: "INSERT INTO t_user (userId) SELECT userId FROM t_user WHERE userId <> ?",
  rows: [[userId]],
});

/** Selects rows, in the order in which they were stored. */
export const selectStatements = (name: TableName, where = "TRUE", ...values: Value[]): Statement[] => [
  { sql: `SELECT ${columnsOf(cacheTables[name])} FROM ${name} WHERE ${where} ORDER BY id`, rows: [values] },
];

/** Stores the rows of all tables for the next start of the app. */
export const keepRowsStatements: Statement[] = names.flatMap((name) =>
  selectStatements(name).map(({ sql }) => ({ sql, isKept: true })),
);

/** Converts a row to a record. */
export function rowToRecord(name: TableName, row: Row): Fields {
  const { json = [], flags = [], fromRow } = cacheTables[name];
  const record: Fields = row;
  for (const column of json) if (column in row) record[column] = parseJson(row[column]);
  for (const column of flags) if (column in row) record[column] = row[column] === 1;
  return fromRow ? fromRow(record) : record;
}
