import { deleteEntry, inTurn, readEntry, writeEntry } from "./database";

interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

/** The one key, made on first use. It can't be exported, so the stored secrets are worthless outside this browser. */
async function ownKey(): Promise<CryptoKey> {
  const kept = await readEntry<CryptoKey>("keys", "secrets");
  if (kept) return kept;
  const key = await crypto.subtle.generateKey({ name: "AES-GCM", length: 256 }, false, ["encrypt", "decrypt"]);
  await writeEntry("keys", "secrets", key);
  return key;
}

async function seal(name: string, text: string): Promise<void> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const data = await crypto.subtle.encrypt({ name: "AES-GCM", iv }, await ownKey(), new TextEncoder().encode(text));
  await writeEntry("secrets", name, { iv, data } satisfies Sealed);
}

async function unseal(name: string): Promise<string | undefined> {
  const sealed = await readEntry<Sealed>("secrets", name);
  if (!sealed) return undefined;
  const { iv, data } = sealed;
  return new TextDecoder().decode(await crypto.subtle.decrypt({ name: "AES-GCM", iv }, await ownKey(), data));
}

/** Passwords and tokens that outlive the run. A secret that can't be read counts as absent. */
export const secrets = {
  get(name: string, callback: (text: string | undefined) => void): void {
    inTurn(() => unseal(name).catch(() => undefined)).then(callback);
  },
  save(name: string, text: string): void {
    inTurn(() => seal(name, text)).catch(() => console.debug("secret not saved"));
  },
  delete(name: string): void {
    inTurn(() => deleteEntry("secrets", name)).catch(() => console.debug("secret not deleted"));
  },
};
