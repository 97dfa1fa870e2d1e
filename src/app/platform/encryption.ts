import { changeEntry, readEntry } from "./database";

export interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

/** Browsers keep their cryptography from pages that came over an open line, so nothing secret can be stored there. */
export const canEncrypt = (): boolean => globalThis.crypto?.subtle !== undefined;

/** The one key, if there is one yet. */
export const readSecretKey = (): Promise<CryptoKey | undefined> => readEntry<CryptoKey>("keys", "secrets");

/**
 * Returns the one key, made on first use. Scripts can't export it, but anyone who copies the browser's folder has it as well
 * as the data that it encrypts.
 */
export async function getOrCreateSecretKey(): Promise<CryptoKey> {
  const kept = await readSecretKey();
  if (kept) return kept;
  const key = await crypto.subtle.generateKey({ name: "AES-GCM", length: 256 }, false, ["encrypt", "decrypt"]);
  // Another thread or tab may have been faster.
  return changeEntry<CryptoKey>("keys", "secrets", (now) => now ?? key);
}

export async function encryptText(key: CryptoKey, text: string): Promise<Sealed> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  return { iv, data: await crypto.subtle.encrypt({ name: "AES-GCM", iv }, key, new TextEncoder().encode(text)) };
}

export async function decryptText(key: CryptoKey, { iv, data }: Sealed): Promise<string> {
  return new TextDecoder().decode(await crypto.subtle.decrypt({ name: "AES-GCM", iv }, key, data));
}
