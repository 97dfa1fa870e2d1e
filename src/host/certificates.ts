import { createPrivateKey, KeyObject, X509Certificate } from "node:crypto";
import { isIP } from "node:net";
import { hostname } from "node:os";
import {
  AuthorityKeyIdentifierExtension,
  BasicConstraintsExtension,
  X509Certificate as Certificate,
  ExtendedKeyUsage,
  ExtendedKeyUsageExtension,
  Extension,
  type JsonGeneralName,
  KeyUsageFlags,
  KeyUsagesExtension,
  SubjectAlternativeNameExtension,
  SubjectKeyIdentifierExtension,
  X509CertificateGenerator,
} from "@peculiar/x509";
import type { PrivateFiles } from "./privateFiles";

const DAY = 24 * 60 * 60 * 1000;
/** Phones reject server certificates that are valid for more than 398 days. */
const SERVER_DAYS = 396;
const AUTHORITY_DAYS = 3650;
/** Before the first version of this program: a clock that shows an earlier time is behind. */
const EARLIEST_TIME = Date.UTC(2026);

/** A certificate followed by its private key, in PEM format. Parsers find the part that they need. */
type Pem = string;

const ALGORITHM = { name: "ECDSA", namedCurve: "P-256", hash: "SHA-256" };

/** Creates a certificate that is signed by `authority`, by default by its own key. */
async function createCertificate(
  name: string,
  validFrom: number,
  days: number,
  extensions: Extension[],
  authority?: Pem,
): Promise<Pem> {
  const keys = await crypto.subtle.generateKey(ALGORITHM, true, ["sign", "verify"]);
  const issuer = authority === undefined ? undefined : new Certificate(authority);
  const subject = [{ CN: [name] }];
  const certificate = await X509CertificateGenerator.create({
    subject,
    issuer: issuer?.subjectName ?? subject,
    notBefore: new Date(validFrom),
    notAfter: new Date(Math.max(Date.now(), validFrom) + days * DAY),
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

/** Returns the stored certificate, or a new one if it is missing, expires within 30 days, or isn't valid. */
async function getOrRenew(
  files: PrivateFiles,
  name: string,
  isValid: (certificate: X509Certificate) => boolean,
  create: () => Promise<Pem>,
) {
  const pem = files.read(name);
  if (pem) {
    const certificate = new X509Certificate(pem);
    if (Date.parse(certificate.validTo) > Date.now() + 30 * DAY && isValid(certificate)) return pem;
  }
  const created = await create();
  files.write(name, created);
  return created;
}

/**
 * Name constraints that limit an authority to `localhost`, names that end in `.local`, and IP addresses: in browsers that
 * check them, its stolen key can't impersonate public websites. Not critical: otherwise clients that don't support them
 * reject the certificate.
 */
const HOME_NAMES_ONLY = new Extension(
  "2.5.29.30",
  false,
  Buffer.from("\x30\x18\xa0\x16\x30\x0b\x82\x09localhost\x30\x07\x82\x05local", "latin1"),
);

/** Returns the home's own certificate authority, which its phones must trust. */
export const homeAuthority = (files: PrivateFiles): Promise<Pem> =>
  getOrRenew(
    files,
    "authority.pem",
    () => true,
    () =>
      // Doesn't begin now: this machine's clock may be wrong, and users must install each new authority on their phones.
      createCertificate(`Home app on ${hostname()}`, EARLIEST_TIME, AUTHORITY_DAYS, [
        new BasicConstraintsExtension(true, 0, true),
        new KeyUsagesExtension(KeyUsageFlags.keyCertSign | KeyUsageFlags.cRLSign, true),
        HOME_NAMES_ONLY,
      ]),
  );

/** Leaves out names that the authority doesn't permit: phones reject a certificate that contains one of them. */
export const permittedNames = (authority: Pem, names: string[]): string[] =>
  // Authorities of earlier versions permit all names.
  new Certificate(authority).getExtension(HOME_NAMES_ONLY.type)
    ? names.filter((name) => isIP(name) || /(^|\.)(localhost|local)$/.test(name))
    : names;

const alternative = (value: string): JsonGeneralName => ({ type: isIP(value) ? "ip" : "dns", value });

/** Returns this machine's certificate for its names and addresses. */
export const hostCertificate = (files: PrivateFiles, authority: Pem, names: string[]): Promise<Pem> => {
  const { publicKey } = new X509Certificate(authority);
  // This machine's clock may be wrong until it has a network. If it was ahead, the certificate isn't valid yet. While it
  // is behind, the certificate can't be judged.
  const hasBegun = (certificate: X509Certificate) =>
    Date.parse(certificate.validFrom) <= Date.now() || Date.now() < EARLIEST_TIME;
  return getOrRenew(
    files,
    "host.pem",
    (certificate) =>
      hasBegun(certificate) &&
      certificate.verify(publicKey) &&
      names.every((name) => (isIP(name) ? certificate.checkIP(name) : certificate.checkHost(name))),
    () =>
      createCertificate(
        // Not an address: some clients take that for a host name, which the authority doesn't permit.
        "Home app",
        // A phone's clock may be behind.
        Date.now() - DAY,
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
};
