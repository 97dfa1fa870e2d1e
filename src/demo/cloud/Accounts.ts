import { createHmac, randomInt } from "node:crypto";

export interface Account {
  id: number;
  phone: string;
  /** The phone number, until the user sets a name. */
  userName: string;
  email: string;
  /** Empty if the user has none: then login requires an SMS code. */
  password: string;
  /** First level of this user's topics at the broker. */
  domain: string;
  /** Result code that rejects every login of this account. */
  refusal?: string;
  /** Whether the user is registered with the camera vendors. */
  hasCameras?: boolean;
}

const DEMO: Account = {
  id: 1001,
  phone: "13800000000",
  userName: "demo",
  email: "demo@example.com",
  password: "demo1234",
  domain: "home1001",
  hasCameras: true,
};

/** Accounts whose login is always rejected. Each phone number ends with its result code. */
const REJECTED_ACCOUNTS = ["2534", "2544"].map(
  (refusal): Account => ({
    ...DEMO,
    id: Number(refusal),
    phone: `1380000${refusal}`,
    userName: refusal,
    email: "",
    refusal,
  }),
);

const CODE_VALIDITY_MS = 5 * 60_000;

/** Tokens for the cloud and for the camera vendors. */
type TokenPurpose = "access" | "refresh" | "lechange" | "ezviz";
type Purpose = TokenPurpose | "broker";

/**
 * Accounts with their tokens and SMS codes. Tokens are signed with the account's password, so phones stay logged in
 * when the demo restarts, as they would with a real cloud.
 */
export class Accounts {
  readonly demo = { ...DEMO };
  readonly #all: Account[] = [this.demo, ...REJECTED_ACCOUNTS.map((account) => ({ ...account }))];
  readonly #codes = new Map<string, { code: string; until: number }>();
  #lastIssue = 0;
  #expired = 0;
  /** Number of times that the broker logins were changed. */
  #brokerLogins = 0;

  /** `passwordChanged` must notify the account's phones. */
  constructor(private readonly passwordChanged: (account: Account) => void) {}

  find(field: "id" | "phone" | "userName" | "email", value: unknown): Account | undefined {
    const text = String(value ?? "");
    return text === "" ? undefined : this.#all.find((account) => String(account[field]) === text);
  }

  /** Creates an account with a separate domain. */
  create(overrides: Partial<Account>): Account {
    // Random, because a phone may still have the token of an account that was lost in a restart.
    const id = randomInt(10_000, 2 ** 31);
    const account = { id, phone: "", userName: "", email: "", password: "", domain: `home${id}`, ...overrides };
    this.#all.push(account);
    return account;
  }

  /** Also invalidates the tokens and broker logins, which are signed with the old password. */
  setPassword(account: Account, password: string): void {
    account.password = password;
    this.passwordChanged(account);
  }

  /** Prints the code on the console, because the demo sends no SMS or e-mail. */
  sendCode(address: string): void {
    const code = String(randomInt(100_000, 1_000_000));
    this.#codes.set(address, { code, until: Date.now() + CODE_VALIDITY_MS });
    console.log(`Code for ${address}: ${code}`);
  }

  /** The last code that was sent, if it is still valid. */
  codeOf(address: string): string | undefined {
    const sent = this.#codes.get(address);
    return sent && sent.until > Date.now() ? sent.code : undefined;
  }

  spendCode(address: string): void {
    this.#codes.delete(address);
  }

  issue(account: Account, purpose: TokenPurpose): string {
    this.#lastIssue = Math.max(Date.now(), this.#lastIssue + 1);
    const text = `${account.id}.${this.#lastIssue}`;
    return `${text}.${this.#sign(account, purpose, text)}`;
  }

  /** Returns the token's account, or `undefined` if the token is wrong or expired. */
  ownerOf(token: string, purpose: TokenPurpose): Account | undefined {
    const [id, time, signature] = token.split(".");
    const account = this.find("id", id);
    if (!account || signature !== this.#sign(account, purpose, `${id}.${time}`)) return undefined;
    return purpose !== "refresh" && Number(time) <= this.#expired ? undefined : account;
  }

  /** Expires all tokens issued so far, except for refresh tokens. */
  expire(): void {
    this.#expired = Math.max(Date.now(), this.#lastIssue);
    this.#lastIssue = this.#expired;
  }

  brokerLogin(account: Account): { brokerName: string; brokerPassword: string } {
    const brokerName = String(account.id);
    return { brokerName, brokerPassword: this.#sign(account, "broker", `${brokerName} ${this.#brokerLogins}`) };
  }

  /** Invalidates all broker logins. Each account gets a new one with its next login. */
  changeBrokerLogins(): void {
    this.#brokerLogins++;
  }

  /** Returns the domain that a broker login gives access to. */
  domainOf(name: string, password: string): string | undefined {
    const account = this.find("id", name);
    return account && !account.refusal && password === this.brokerLogin(account).brokerPassword
      ? account.domain
      : undefined;
  }

  #sign(account: Account, purpose: Purpose, text: string): string {
    return createHmac("sha256", account.password).update(`${purpose} ${text}`).digest("base64url");
  }
}
