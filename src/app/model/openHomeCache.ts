import { transact } from "#app/platform/sqlite";

const READABLE = "typeof(stateInfo) = 'text'";

/** Opens the phone's copy of the home ahead. An earlier version left the codes of cameras readable in it: they are sealed. */
export async function openHomeCache(): Promise<void> {
  const sql = `SELECT stateInfo, deviceKey FROM t_device WHERE ${READABLE} AND instr(stateInfo, '"code":')`;
  const found = await transact([{ sql }]);
  if (found.length === 0) return;
  const rows = found.map(({ stateInfo, deviceKey }) => [{ secret: String(stateInfo) }, deviceKey]);
  // What has been stored since is newer, and sealed.
  await transact([{ sql: `UPDATE t_device SET stateInfo = ? WHERE deviceKey = ? AND ${READABLE}`, rows }]);
}
