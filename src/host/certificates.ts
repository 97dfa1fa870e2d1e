import { createPrivateKey, KeyObject, X509Certificate } from "node:crypto";
import { isIP } from "node:net";
import { hostname } from "node:os";
import {
  AuthorityKeyIdentifierExtension,
  BasicConstraintsExtension,
  X509Certificate as Certificate,
  ExtendedKeyUsage,
  ExtendedKeyUsageExtension,
  type Extension,
  type JsonGeneralName,
  KeyUsageFlags,
  KeyUsagesExtension,
  SubjectAlternativeNameExtension,
  SubjectKeyIdentifierExtension,
  X509CertificateGenerator,
} from "@peculiar/x509";
import type { PrivateFiles } from "./privateFiles";

const DAY = 24 * 60 * 60 * 1000;
/** Phones refuse a server's certificate that lives longer than 398 days. */
const SERVER_DAYS = 396;
const AUTHORITY_DAYS = 3650;

/** Certificate and key, one after the other: whoever needs one of them finds it there. */
type Pem = string;

const ALGORITHM = { name: "ECDSA", namedCurve: "P-256", hash: "SHA-256" };

/** A certificate that `authority` signs, or without one the new certificate's own key. */
async function make(name: string, days: number, extensions: Extension[], authority?: Pem): Promise<Pem> {
  const keys = await crypto.subtle.generateKey(ALGORITHM, true, ["sign", "verify"]);
  const issuer = authority === undefined ? undefined : new Certificate(authority);
  const subject = [{ CN: [name] }];
  const certificate = await X509CertificateGenerator.create({
    subject,
    issuer: issuer?.subjectName ?? subject,
    // A phone's clock may be behind.
    notBefore: new Date(Date.now() - DAY),
    notAfter: new Date(Date.now() + days * DAY),
    publicKey: keys.publicKey,
    signingKey: authority === undefined ? keys.privateKey : await signingKey(authority),
    signingAlgorithm: ALGORITHM,
    extensions: [
      ...extensions,
      await SubjectKeyIdentifierExtension.create(keys.publicKey),
      await AuthorityKeyIdentifierExtension.create(issuer?.publicKey ?? keys.publicKey),
    ],
  });
  const key = KeyObject.from(keys.privateKey).export({ type: "pkcs8", format: "pem" });
  return `${certificate.toString("pem")}\n${key}`;
}

const signingKey = (pem: Pem): Promise<CryptoKey> =>
  crypto.subtle.importKey("pkcs8", createPrivateKey(pem).export({ type: "pkcs8", format: "der" }), ALGORITHM, false, [
    "sign",
  ]);

/** What a file holds, or what is made anew when that is missing, soon over or no longer right. */
async function keep(
  files: PrivateFiles,
  name: string,
  isRight: (kept: X509Certificate) => boolean,
  anew: () => Promise<Pem>,
) {
  const pem = files.read(name);
  if (pem) {
    const kept = new X509Certificate(pem);
    if (Date.parse(kept.validTo) > Date.now() + 30 * DAY && isRight(kept)) return pem;
  }
  const made = await anew();
  files.write(name, made);
  return made;
}

/** The home's own authority, which its phones are told to trust. */
export const homeAuthority = (files: PrivateFiles): Promise<Pem> =>
  keep(
    files,
    "authority.pem",
    () => true,
    () =>
      make(`Home app on ${hostname()}`, AUTHORITY_DAYS, [
        new BasicConstraintsExtension(true, 0, true),
        new KeyUsagesExtension(KeyUsageFlags.keyCertSign | KeyUsageFlags.cRLSign, true),
      ]),
  );

const alternative = (value: string): JsonGeneralName => ({ type: isIP(value) ? "ip" : "dns", value });

/** The certificate by which this machine proves its names and addresses. */
export const hostCertificate = (files: PrivateFiles, authority: Pem, names: string[]): Promise<Pem> =>
  keep(
    files,
    "host.pem",
    (kept) =>
      kept.verify(new X509Certificate(authority).publicKey) &&
      names.every((name) => (isIP(name) ? kept.checkIP(name) : kept.checkHost(name))),
    () =>
      make(
        names[0],
        SERVER_DAYS,
        [
          new BasicConstraintsExtension(false, undefined, true),
          new KeyUsagesExtension(KeyUsageFlags.digitalSignature, true),
          new ExtendedKeyUsageExtension([ExtendedKeyUsage.serverAuth]),
          new SubjectAlternativeNameExtension(names.map(alternative)),
        ],
        authority,
      ),
  );
