import { createHmac, randomInt } from "node:crypto";

export interface Account {
  id: number;
  phone: string;
  userName: string;
  email: string;
  password: string;
  /** First level of this user's topics at the broker. */
  domain: string;
  /** The result code that every login of this account ends with. */
  refusal?: string;
}

const DEMO: Account = {
  id: 1001,
  phone: "13800000000",
  userName: "demo",
  email: "demo@example.com",
  password: "demo1234",
  domain: "home1001",
};

/** Accounts that never get in; each phone number ends in its result code. */
const REFUSED = ["2534", "2544"].map(
  (refusal): Account => ({
    ...DEMO,
    id: Number(refusal),
    phone: `1380000${refusal}`,
    userName: refusal,
    email: "",
    refusal,
  }),
);

const CODE_LIFE = 5 * 60_000;

type Purpose = "access" | "refresh" | "broker";

/**
 * The accounts, their tokens and SMS codes. A token is signed with the account's password, so phones stay logged in
 * over a restart, as they would with a real cloud.
 */
export class Accounts {
  readonly demo = DEMO;
  readonly #all = [DEMO, ...REFUSED];
  readonly #codes = new Map<string, { code: string; until: number }>();
  #lastIssue = 0;
  #expired = 0;

  find(field: "id" | "phone" | "userName" | "email", value: unknown): Account | undefined {
    return this.#all.find((account) => String(account[field]) === String(value));
  }

  sendCode(phone: string): void {
    const code = String(randomInt(100_000, 1_000_000));
    this.#codes.set(phone, { code, until: Date.now() + CODE_LIFE });
    console.log(`SMS code for ${phone}: ${code}`);
  }

  /** The code that was sent last and still counts. */
  codeOf(phone: string): string | undefined {
    const sent = this.#codes.get(phone);
    return sent && sent.until > Date.now() ? sent.code : undefined;
  }

  spendCode(phone: string): void {
    this.#codes.delete(phone);
  }

  issue(account: Account, purpose: "access" | "refresh"): string {
    this.#lastIssue = Math.max(Date.now(), this.#lastIssue + 1);
    const text = `${account.id}.${this.#lastIssue}`;
    return `${text}.${this.#sign(account, purpose, text)}`;
  }

  /** Whose token it is; nobody's when it is wrong or expired. */
  ownerOf(token: string, purpose: "access" | "refresh"): Account | undefined {
    const [id, time, signature] = token.split(".");
    const account = this.find("id", id);
    if (!account || signature !== this.#sign(account, purpose, `${id}.${time}`)) return undefined;
    return purpose === "access" && Number(time) <= this.#expired ? undefined : account;
  }

  /** Lets all access tokens expire that were given out so far. */
  expire(): void {
    this.#expired = Math.max(Date.now(), this.#lastIssue);
    this.#lastIssue = this.#expired;
  }

  brokerLogin(account: Account): { brokerName: string; brokerPassword: string } {
    return { brokerName: account.userName, brokerPassword: this.#sign(account, "broker", account.userName) };
  }

  /** The domain that a broker login opens. */
  domainOf(name: string, password: string): string | undefined {
    const account = this.find("userName", name);
    return account && !account.refusal && password === this.brokerLogin(account).brokerPassword
      ? account.domain
      : undefined;
  }

  #sign(account: Account, purpose: Purpose, text: string): string {
    return createHmac("sha256", account.password).update(`${purpose} ${text}`).digest("base64url");
  }
}
