import { md5 } from "@noble/hashes/legacy.js";
import { bytesToHex, utf8ToBytes } from "@noble/hashes/utils.js";
import type { RtspReply } from "./rtspReader";
import type { StreamAddress } from "./streamAddress";

const hash = (...parts: string[]): string => bytesToHex(md5(utf8ToBytes(parts.join(":"))));

/**
 * Returns a function that creates the `Authorization` header of a request; `number` counts the requests of this login,
 * from 1. `undefined` if the server doesn't accept "Digest", because "Basic" would send the password itself.
 */
export function rtspAuthorizer(
  { head }: RtspReply,
  { name, password }: StreamAddress,
): ((method: string, url: string, number: number) => string) | undefined {
  const challenges = [...head.matchAll(/^WWW-Authenticate:\s*Digest (.*)$/gim)].map(([, fields]) => fields);
  const challenge = challenges.find((each) => !/algorithm="?(?!MD5\b(?!-))/i.test(each));
  if (!challenge || !name) return undefined;
  const fieldValue = (field: string) => new RegExp(`\\b${field}="([^"]*)"`, "i").exec(challenge)?.[1];
  const [realm = "", nonce = "", opaque] = ["realm", "nonce", "opaque"].map(fieldValue);
  const usesQop = /\bqop="?[^"]*\bauth\b(?!-)/i.test(challenge);
  const userHash = hash(name, realm, password);

  return (method, url, number) => {
    const fields = [`username="${name}"`, `realm="${realm}"`, `nonce="${nonce}"`, `uri="${url}"`];
    const requestHash = hash(method, url);
    if (usesQop) {
      const nc = number.toString(16).padStart(8, "0");
      const cnonce = bytesToHex(crypto.getRandomValues(new Uint8Array(8)));
      const response = hash(userHash, nonce, nc, cnonce, "auth", requestHash);
      fields.push(`response="${response}"`, `qop=auth`, `nc=${nc}`, `cnonce="${cnonce}"`);
    } else fields.push(`response="${hash(userHash, nonce, requestHash)}"`);
    if (opaque !== undefined) fields.push(`opaque="${opaque}"`);
    return `Digest ${fields.join(", ")}`;
  };
}
