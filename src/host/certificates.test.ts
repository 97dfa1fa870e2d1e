import { X509Certificate } from "node:crypto";
import { once } from "node:events";
import type { AddressInfo } from "node:net";
import { connect, createServer } from "node:tls";
import {
  AuthorityKeyIdentifierExtension,
  X509Certificate as Certificate,
  SubjectKeyIdentifierExtension,
} from "@peculiar/x509";
import { afterEach, expect, onTestFinished, test, vi } from "vitest";
import { homeAuthority, hostCertificate, permittedNames } from "./certificates";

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

test.each([
  ["ahead", Date.now() + 100 * DAY],
  ["behind", 0],
])("the clock was %s at the first start: both certificates are valid after it was corrected", async (_, first) => {
  stored.clear();
  const now = Date.now();
  const certificatesAt = async (time: number) => {
    vi.useFakeTimers({ toFake: ["Date"], now: time });
    const authority = await homeAuthority(files);
    return [authority, await hostCertificate(files, authority, ["10.0.0.4"])];
  };
  const [authority] = await certificatesAt(first);
  const corrected = await certificatesAt(now);
  expect(corrected[0], "the phones trust this one").toBe(authority);
  for (const { validFrom, validTo } of corrected.map((pem) => new X509Certificate(pem))) {
    expect(Date.parse(validFrom)).toBeLessThan(now);
    expect(Date.parse(validTo)).toBeGreaterThan(now);
  }
  // While the clock is behind, good certificates are kept.
  expect(await certificatesAt(0)).toEqual(corrected);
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

test("phones accept this machine's certificate, but none that the same authority signs for a public website", async () => {
  const authority = await homeAuthority(files);
  const open = async (names: string[]) => {
    const certificate = await hostCertificate(files, authority, names);
    const server = createServer({ cert: certificate, key: certificate }, (socket) => socket.end()).listen(0);
    onTestFinished(() => void server.close());
    await once(server, "listening");
    const { port } = server.address() as AddressInfo;
    await once(connect({ port, ca: authority, servername: names.at(-1) }), "secureConnect");
  };
  await open(permittedNames(authority, ["10.0.0.2", "nas", "nas.local"]));
  await expect(open(["bank.example"])).rejects.toThrow("permitted subtree violation");
});
