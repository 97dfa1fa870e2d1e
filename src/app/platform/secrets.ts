import { deleteEntry, inTurn, readEntry, readInTurn, writeEntry } from "./database";
import { keptKey, ownKey, type Sealed, seal, unseal } from "./sealing";

async function read(name: string): Promise<string | undefined> {
  const [sealed, key] = await Promise.all([readEntry<Sealed>("secrets", name), keptKey()]);
  return sealed && key && unseal(key, sealed);
}

/** Passwords and tokens that outlive the run. A secret that can't be read counts as absent. */
export const secrets = {
  get(name: string, callback: (text: string | undefined) => void): void {
    readInTurn(() => read(name).catch(() => undefined)).then(callback);
  },
  save(name: string, text: string): void {
    inTurn(async () => writeEntry("secrets", name, await seal(await ownKey(), text))).catch(() =>
      console.debug("secret not saved"),
    );
  },
  delete(name: string): void {
    inTurn(() => deleteEntry("secrets", name)).catch(() => console.debug("secret not deleted"));
  },
};
