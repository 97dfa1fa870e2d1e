import { changeEntry, deleteEntry, enqueueRead, enqueueWrite, readEntry, writeEntry } from "./database";
import { decryptText, type EncryptedText, encryptText, getOrCreateSecretKey, readSecretKey } from "./encryption";

async function read(name: string): Promise<string | undefined> {
  const [encrypted, key] = await Promise.all([readEntry<EncryptedText>("secrets", name), readSecretKey()]);
  return encrypted && key && decryptText(key, encrypted);
}

/** Calls `change` again if another tab has written during the encryption, which can't run inside a transaction. */
async function update(name: string, change: (text: string | undefined) => string | undefined): Promise<void> {
  const key = await getOrCreateSecretKey();
  const encrypted = await readEntry<EncryptedText>("secrets", name);
  const text = change(encrypted && (await decryptText(key, encrypted).catch(() => undefined)));
  if (text === undefined) return;
  const updated = await encryptText(key, text);
  const stored = await changeEntry<EncryptedText | undefined>("secrets", name, (now) =>
    String(now?.iv) === String(encrypted?.iv) ? updated : now,
  );
  if (stored !== updated) await update(name, change);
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
