import { createHash, randomBytes } from "node:crypto";
import { isSameSecret } from "./access";
import type { PrivateFiles } from "./privateFiles";

const CODE_LIFETIME_MS = 10 * 60 * 1000;
/** How long an address must wait after a wrong code (ms). */
const RETRY_DELAY_MS = 1000;

const hash = (secret: string) => createHash("sha256").update(secret).digest("hex");

/** The paired phones, and the code that pairs another one. */
export interface PhonePairing {
  /** Returns whether this is the secret of a paired phone. */
  isPaired(secret: string): boolean;
  /** Pairs a phone and returns its secret, `undefined` if the code is wrong. `from` is the phone's address. */
  pair(code: string, from?: string): Promise<string | undefined>;
  /** Shows the owner a new code, unless the last one is still valid. */
  showCode(): void;
}

export function createPhonePairing(files: PrivateFiles, show: (code: string) => void): PhonePairing {
  let phones = files.read("phones").split("\n");
  let code = "";
  let shownAt = Number.NEGATIVE_INFINITY;
  const blocked = new Set<string>();

  /** If this machine's clock was set back, the code's age is unknown, so it is no longer valid. */
  const isCodeValid = () => Date.now() >= shownAt && Date.now() < shownAt + CODE_LIFETIME_MS;

  return {
    isPaired(secret) {
      const hashed = hash(secret);
      return phones.some((phone) => isSameSecret(phone, hashed));
    },
    async pair(input, from = "") {
      // While an address waits after a wrong code, its other attempts are rejected unchecked.
      const isChecked = isCodeValid() && !blocked.has(from);
      if (isChecked && isSameSecret(input, code)) {
        const secret = randomBytes(32).toString("base64url");
        const updated = [...phones, hash(secret)];
        files.write("phones", updated.join("\n"));
        phones = updated;
        shownAt = Number.NEGATIVE_INFINITY;
        return secret;
      }
      if (isChecked) blocked.add(from);
      await new Promise((done) => setTimeout(done, RETRY_DELAY_MS));
      if (isChecked) blocked.delete(from);
      return undefined;
    },
    showCode() {
      if (isCodeValid()) return;
      code = randomBytes(5).toString("hex");
      shownAt = Date.now();
      show(code);
    },
  };
}
