import { createHash, randomBytes } from "node:crypto";
import { isSame } from "./access";
import type { PrivateFiles } from "./privateFiles";

const CODE_LIFE = 10 * 60 * 1000;
/** How long an address waits for its next guess (ms). */
const REST = 1000;

const hash = (secret: string) => createHash("sha256").update(secret).digest("hex");

/** The phones that may come in, and the code that adds one. */
export interface PhonePairing {
  /** Whether this is a paired phone's secret. */
  knows(secret: string): boolean;
  /** The secret for a phone that has the right code; `from` is its address. */
  pair(code: string, from?: string): Promise<string | undefined>;
  /** Shows the owner a code, unless the last one is still good. */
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
      // While an address pays for one wrong guess, no other of its guesses is looked at.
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
