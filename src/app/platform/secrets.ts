import { changeEntry, deleteEntry, enqueueRead, enqueueWrite, readEntry, writeEntry } from "./database";
import { decryptText, encryptText, getOrCreateSecretKey, readSecretKey, type Sealed } from "./encryption";

async function read(name: string): Promise<string | undefined> {
  const [sealed, key] = await Promise.all([readEntry<Sealed>("secrets", name), readSecretKey()]);
  return sealed && key && decryptText(key, sealed);
}

/** Calls `change` again if another tab has written during the encryption, which can't run inside a transaction. */
async function update(name: string, change: (text: string | undefined) => string | undefined): Promise<void> {
  const key = await getOrCreateSecretKey();
  const sealed = await readEntry<Sealed>("secrets", name);
  const text = change(sealed && (await decryptText(key, sealed).catch(() => undefined)));
  if (text === undefined) return;
  const next = await encryptText(key, text);
  const stored = await changeEntry<Sealed | undefined>("secrets", name, (now) =>
    String(now?.iv) === String(sealed?.iv) ? next : now,
  );
  if (stored !== next) await update(name, change);
}

/** Passwords, tokens and other private strings that survive a restart. An unreadable secret is treated as missing. */
export const secrets = {
  get(name: string, callback: (text: string | undefined) => void): void {
    enqueueRead(() => read(name).catch(() => undefined)).then(callback);
  },
  save(name: string, text: string): void {
    enqueueWrite(async () => writeEntry("secrets", name, await encryptText(await getOrCreateSecretKey(), text))).catch(
      () => console.debug("secret not saved"),
    );
  },
  /** Reads, changes and writes a secret in one step. Writes nothing if `change` returns `undefined`. */
  update(name: string, change: (text: string | undefined) => string | undefined): void {
    enqueueWrite(() => update(name, change)).catch(() => console.debug("secret not updated"));
  },
  delete(name: string): void {
    enqueueWrite(() => deleteEntry("secrets", name)).catch(() => console.debug("secret not deleted"));
  },
};
