import { X509Certificate } from "node:crypto";
import { isIP } from "node:net";
import { hostname } from "node:os";
import { generate, type SelfsignedOptions } from "selfsigned";
import type { KeptFiles } from "./keptFiles";

const DAY = 24 * 60 * 60 * 1000;
/** Phones refuse a server's certificate that lives longer than 398 days. */
const SERVER_DAYS = 396;
const AUTHORITY_DAYS = 3650;

/** Certificate and key, one after the other: whoever needs one of them finds it there. */
type Pem = string;

async function make(name: string, days: number, options: SelfsignedOptions): Promise<Pem> {
  const pem = await generate([{ name: "commonName", value: name }], {
    keyType: "ec",
    algorithm: "sha256",
    // A phone's clock may be behind.
    notBeforeDate: new Date(Date.now() - DAY),
    notAfterDate: new Date(Date.now() + days * DAY),
    ...options,
  });
  return `${pem.cert}\n${pem.private}`;
}

/** What a file holds, or what is made anew when that is missing, soon over or no longer right. */
async function keep(
  files: KeptFiles,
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
export const homeAuthority = (files: KeptFiles): Promise<Pem> =>
  keep(
    files,
    "authority.pem",
    () => true,
    () =>
      make(`Home app on ${hostname()}`, AUTHORITY_DAYS, {
        extensions: [
          { name: "basicConstraints", cA: true, pathLenConstraint: 0, critical: true },
          { name: "keyUsage", keyCertSign: true, cRLSign: true, critical: true },
        ],
      }),
  );

/** The certificate by which this machine proves its names and addresses. */
export const hostCertificate = (files: KeptFiles, authority: Pem, names: string[]): Promise<Pem> =>
  keep(
    files,
    "host.pem",
    (kept) =>
      kept.verify(new X509Certificate(authority).publicKey) &&
      names.every((name) => (isIP(name) ? kept.checkIP(name) : kept.checkHost(name))),
    () =>
      make(names[0], SERVER_DAYS, {
        ca: { cert: authority, key: authority },
        extensions: [
          { name: "basicConstraints", cA: false, critical: true },
          { name: "keyUsage", digitalSignature: true, critical: true },
          { name: "extKeyUsage", serverAuth: true },
          {
            name: "subjectAltName",
            altNames: names.map((name) => (isIP(name) ? { type: 7, ip: name } : { type: 2, value: name })),
          },
        ],
      }),
  );
