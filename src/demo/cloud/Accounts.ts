import { createHmac, randomInt } from "node:crypto";

export interface Account {
  id: number;
  phone: string;
  /** The phone number, until the user chooses a name. */
  userName: string;
  email: string;
  /** Empty when there is none: then only an SMS code lets in. */
  password: string;
  /** First level of this user's topics at the broker. */
  domain: string;
  /** The result code that every login of this account ends with. */
  refusal?: string;
  /** The makers of cameras know the user. */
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

/** Besides the cloud, the makers of the cameras ask for tokens. */
type TokenPurpose = "access" | "refresh" | "lechange" | "ezviz";
type Purpose = TokenPurpose | "broker";

/**
 * The accounts, their tokens and SMS codes. A token is signed with the account's password, so phones stay logged in
 * over a restart, as they would with a real cloud.
 */
export class Accounts {
  readonly demo = { ...DEMO };
  readonly #all: Account[] = [this.demo, ...REFUSED.map((account) => ({ ...account }))];
  readonly #codes = new Map<string, { code: string; until: number }>();
  #lastIssue = 0;
  #expired = 0;
  /** How often the logins to the broker were changed. */
  #brokerLogins = 0;

  /** `passwordChanged` is to tell the account's phones. */
  constructor(private readonly passwordChanged: (account: Account) => void) {}

  find(field: "id" | "phone" | "userName" | "email", value: unknown): Account | undefined {
    const text = String(value ?? "");
    return text === "" ? undefined : this.#all.find((account) => String(account[field]) === text);
  }

  /** Opens an account with a domain of its own. */
  create(own: Partial<Account>): Account {
    // Not counted: a phone may come back with the token of an account that a restart has ended.
    const id = randomInt(10_000, 2 ** 31);
    const account = { id, phone: "", userName: "", email: "", password: "", domain: `home${id}`, ...own };
    this.#all.push(account);
    return account;
  }

  /** Tokens and broker logins that rest on the old password end with it. */
  setPassword(account: Account, password: string): void {
    account.password = password;
    this.passwordChanged(account);
  }

  /** No code leaves this machine: who waits for one at this phone number or e-mail address reads it on the console. */
  sendCode(address: string): void {
    const code = String(randomInt(100_000, 1_000_000));
    this.#codes.set(address, { code, until: Date.now() + CODE_LIFE });
    console.log(`Code for ${address}: ${code}`);
  }

  /** The code that was sent last and still counts. */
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

  /** Whose token it is; nobody's when it is wrong or expired. */
  ownerOf(token: string, purpose: TokenPurpose): Account | undefined {
    const [id, time, signature] = token.split(".");
    const account = this.find("id", id);
    if (!account || signature !== this.#sign(account, purpose, `${id}.${time}`)) return undefined;
    return purpose !== "refresh" && Number(time) <= this.#expired ? undefined : account;
  }

  /** Lets all tokens expire that were given out so far, but for those that get new ones. */
  expire(): void {
    this.#expired = Math.max(Date.now(), this.#lastIssue);
    this.#lastIssue = this.#expired;
  }

  brokerLogin(account: Account): { brokerName: string; brokerPassword: string } {
    const brokerName = String(account.id);
    return { brokerName, brokerPassword: this.#sign(account, "broker", `${brokerName} ${this.#brokerLogins}`) };
  }

  /** Ends all logins to the broker that were given out so far; each account gets another one with its next login. */
  changeBrokerLogins(): void {
    this.#brokerLogins++;
  }

  /** The domain that a broker login opens. */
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
