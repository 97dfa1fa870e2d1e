import { runTransaction } from "#app/platform/sqlite";

const IS_PLAIN_TEXT = "typeof(stateInfo) = 'text'";

/** Opens the cached home before its first use. Encrypts camera codes that earlier versions stored as plain text. */
export async function openHomeCache(): Promise<void> {
  const sql = `SELECT stateInfo, deviceKey FROM t_device WHERE ${IS_PLAIN_TEXT} AND instr(stateInfo, '"code":')`;
  const unencrypted = await runTransaction([{ sql }]);
  if (unencrypted.length === 0) return;
  const rows = unencrypted.map(({ stateInfo, deviceKey }) => [{ secret: String(stateInfo) }, deviceKey]);
  // Skips values that were stored since then: they are newer, and encrypted already.
  await runTransaction([{ sql: `UPDATE t_device SET stateInfo = ? WHERE deviceKey = ? AND ${IS_PLAIN_TEXT}`, rows }]);
}
