import { createHash, randomBytes } from "node:crypto";
import { isSame } from "./access";
import type { PrivateFiles } from "./privateFiles";

const CODE_LIFE = 10 * 60 * 1000;
/** How long an address must wait after a wrong code (ms). */
const REST = 1000;

const hash = (secret: string) => createHash("sha256").update(secret).digest("hex");

/** The paired phones, and the code that pairs another one. */
export interface PhonePairing {
  /** Returns whether this is the secret of a paired phone. */
  knows(secret: string): boolean;
  /** Pairs a phone and returns its secret, `undefined` if the code is wrong. `from` is the phone's address. */
  pair(code: string, from?: string): Promise<string | undefined>;
  /** Shows the owner a new code, unless the last one is still valid. */
  offer(): void;
}

export function createPhonePairing(files: PrivateFiles, show: (code: string) => void): PhonePairing {
  let phones = files.read("phones").split("\n");
  let code = "";
  let goodUntil = 0;
  const resting = new Set<string>();

  return {
    knows(secret) {
      const given = hash(secret);
      return phones.some((phone) => isSame(phone, given));
    },
    async pair(given, from = "") {
      // While an address waits after a wrong code, its other attempts are rejected unchecked.
      const looks = Date.now() < goodUntil && !resting.has(from);
      if (looks && isSame(given, code)) {
        const secret = randomBytes(32).toString("base64url");
        const more = [...phones, hash(secret)];
        files.write("phones", more.join("\n"));
        phones = more;
        goodUntil = 0;
        return secret;
      }
      if (looks) resting.add(from);
      await new Promise((done) => setTimeout(done, REST));
      if (looks) resting.delete(from);
      return undefined;
    },
    offer() {
      if (Date.now() < goodUntil) return;
      code = randomBytes(5).toString("hex");
      goodUntil = Date.now() + CODE_LIFE;
      show(code);
    },
  };
}
