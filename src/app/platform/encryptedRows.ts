import type { SqlValue } from "sql.js";
import type { Fields } from "#app/base/records";
import { decryptText, encryptText, getOrCreateSecretKey } from "./encryption";

/** A string that is stored encrypted. Queries return it decrypted. */
export interface Secret {
  secret: string;
}

const IV_LENGTH = 12;

/** Replaces the values that match `isMatch` by the results of `convert`, in place. */
async function replaceValues<T>(
  records: Fields[],
  isMatch: (value: unknown) => value is T,
  convert: (key: CryptoKey, value: T) => Promise<SqlValue>,
): Promise<void> {
  const matches = records.flatMap((record) =>
    Object.keys(record)
      .filter((name) => isMatch(record[name]))
      .map((name) => ({ record, name })),
  );
  if (matches.length === 0) return;
  const key = await getOrCreateSecretKey();
  await Promise.all(
    matches.map(async ({ record, name }) => {
      record[name] = await convert(key, record[name]);
    }),
  );
}

// Only encrypted strings are stored as bytes.
const isEncrypted = (value: unknown): value is Uint8Array<ArrayBuffer> => value instanceof Uint8Array;
const isSecret = (value: unknown): value is Secret => typeof value === "object" && value !== null && "secret" in value;

async function encrypt(key: CryptoKey, { secret }: Secret): Promise<Uint8Array> {
  const { iv, data } = await encryptText(key, secret);
  return new Uint8Array([...iv, ...new Uint8Array(data)]);
}

const decrypt = (key: CryptoKey, bytes: Uint8Array<ArrayBuffer>): Promise<string> =>
  decryptText(key, { iv: bytes.slice(0, IV_LENGTH), data: bytes.slice(IV_LENGTH).buffer });

/** Encrypts the secrets among the values, in place. */
export const encryptSecrets = (values: Fields[]): Promise<void> => replaceValues(values, isSecret, encrypt);

/** Decrypts the encrypted strings in the rows, in place. */
export const decryptRows = (rows: Fields[]): Promise<void> => replaceValues(rows, isEncrypted, decrypt);
