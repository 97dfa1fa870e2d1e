import { changeEntry, readEntry } from "./database";

export interface EncryptedText {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

/** Returns whether secrets can be stored: browsers provide encryption only to pages from a secure connection. */
export const canEncrypt = (): boolean => globalThis.crypto?.subtle !== undefined;

/** Returns the encryption key, `undefined` if none was created yet. */
export const readSecretKey = (): Promise<CryptoKey | undefined> => readEntry<CryptoKey>("keys", "secrets");

/**
 * Returns the encryption key, and creates it on first use. Scripts can't export it, but a copy of the browser's folder
 * contains both the key and the encrypted data.
 */
export async function getOrCreateSecretKey(): Promise<CryptoKey> {
  const existing = await readSecretKey();
  if (existing) return existing;
  const key = await crypto.subtle.generateKey({ name: "AES-GCM", length: 256 }, false, ["encrypt", "decrypt"]);
  // Another thread or tab may have been faster.
  return changeEntry<CryptoKey>("keys", "secrets", (current) => current ?? key);
}

export async function encryptText(key: CryptoKey, text: string): Promise<EncryptedText> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  return { iv, data: await crypto.subtle.encrypt({ name: "AES-GCM", iv }, key, new TextEncoder().encode(text)) };
}

export async function decryptText(key: CryptoKey, { iv, data }: EncryptedText): Promise<string> {
  return new TextDecoder().decode(await crypto.subtle.decrypt({ name: "AES-GCM", iv }, key, data));
}
