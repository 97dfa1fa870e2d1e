import { X509Certificate } from "node:crypto";
import {
  AuthorityKeyIdentifierExtension,
  X509Certificate as Certificate,
  SubjectKeyIdentifierExtension,
} from "@peculiar/x509";
import { afterEach, expect, test, vi } from "vitest";
import { homeAuthority, hostCertificate } from "./certificates";

const DAY = 24 * 60 * 60 * 1000;
const stored = new Map<string, string>();
const files = {
  read: (name: string) => stored.get(name) ?? "",
  write: (name: string, text: string) => stored.set(name, text),
};
afterEach(() => void vi.useRealTimers());

test("renews the host's certificate for a new address, for a new authority, and before it expires", async () => {
  const authority = await homeAuthority(files);
  const certificate = await hostCertificate(files, authority, ["10.0.0.2", "nas.local"]);
  const { validFrom, validTo } = new X509Certificate(certificate);
  expect(Date.parse(validTo) - Date.parse(validFrom)).toBeLessThan(398 * DAY);
  expect(await hostCertificate(files, authority, ["10.0.0.2"])).toBe(certificate);

  const moved = await hostCertificate(files, authority, ["10.0.0.3", "nas.local"]);
  expect(new X509Certificate(moved).checkIP("10.0.0.3")).toBeTruthy();

  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 370 * DAY });
  expect(await homeAuthority(files)).toBe(authority);
  const renewed = await hostCertificate(files, authority, ["10.0.0.3"]);
  expect(Date.parse(new X509Certificate(renewed).validTo)).toBeGreaterThan(Date.now() + 300 * DAY);

  stored.delete("authority.pem");
  const other = await homeAuthority(files);
  const resigned = await hostCertificate(files, other, ["10.0.0.3"]);
  expect(new X509Certificate(resigned).verify(new X509Certificate(other).publicKey)).toBe(true);
});

test("renews a certificate from a time when the clock was ahead, but not while the clock is behind", async () => {
  stored.clear();
  const [now, authority] = [Date.now(), await homeAuthority(files)];
  const certificateAt = (time: number) => {
    vi.useFakeTimers({ toFake: ["Date"], now: time });
    return hostCertificate(files, authority, ["10.0.0.4"]);
  };
  const early = await certificateAt(now + 100 * DAY);
  const renewed = await certificateAt(now);
  expect(renewed).not.toBe(early);
  expect(await certificateAt(0)).toBe(renewed);
});

test("a certificate contains the ids of its own key and of its authority's key", async () => {
  const authority = await homeAuthority(files);
  const [above, own] = [authority, await hostCertificate(files, authority, ["10.0.0.2"])].map((pem) => {
    const certificate = new Certificate(pem);
    return {
      key: certificate.getExtension(SubjectKeyIdentifierExtension)?.keyId,
      authority: certificate.getExtension(AuthorityKeyIdentifierExtension)?.keyId,
    };
  });
  expect(own).toEqual({ key: expect.stringMatching(/^[\da-f]{40}$/), authority: above!.key });
  expect(own!.key).not.toBe(above!.key);
});
