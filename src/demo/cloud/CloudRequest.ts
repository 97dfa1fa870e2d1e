import type { Fields } from "#app/base/records";
import type { Home } from "../home/Home";
import type { Label } from "../house/newDevices";
import type { Account, Accounts } from "./Accounts";

export interface CloudCall {
  home: Home;
  accounts: Accounts;
  /** Whose token came with the call; always there under "/authsec/". */
  account?: Account;
  brokerURL: string;
  /** Keys of new devices that have been told their network. */
  networked: ReadonlySet<string>;
  /** What can be added, by its key. */
  labels: Map<string, Label>;
  /** What Bluetooth sockets ask of who adds them. */
  socketPassword: string;
  headers: Record<string, string>;
  body: Fields;
  /** What follows a path that ends in "/". */
  id: string;
  /** Headers to send back beside the result code. */
  replyHeaders: Record<string, string>;
}

/** One request that the cloud serves. */
export interface CloudRequest {
  name: string;
  method: "GET" | "POST" | "PUT" | "DELETE";
  path: string;
  /** Tells requests of the same path apart, by this field of their body. */
  modifyType?: number;
  /** Served without a token, wherever its path lies. */
  open?: boolean;
  /** Gives the body of the reply; a refusal is thrown. */
  handle(call: CloudCall): unknown;
}

/** Ends a request with a result code. */
export class Refusal extends Error {
  constructor(
    readonly code: string,
    readonly body?: unknown,
  ) {
    super(`refused with ${code}`);
  }
}
