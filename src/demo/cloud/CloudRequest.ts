import type { Fields } from "#app/base/records";
import type { Home } from "../home/Home";
import type { Label } from "../house/newDevices";
import type { Account, Accounts } from "./Accounts";

export interface CloudCall {
  home: Home;
  accounts: Accounts;
  /** The account of the call's token. Always set under "/authsec/", unless the request is `open`. */
  account?: Account;
  brokerURL: string;
  /** Keys of new devices that have joined the network. */
  networked: ReadonlySet<string>;
  /** Labels of the devices that can be added, by device key. */
  labels: Map<string, Label>;
  /** Password that Bluetooth sockets require when they are added. */
  socketPassword: string;
  headers: Record<string, string>;
  body: Fields;
  /** The rest of the path, if the path of the request ends in "/". */
  id: string;
  /** Headers to send in addition to the result code. */
  replyHeaders: Record<string, string>;
}

/** A request that the cloud supports. */
export interface CloudRequest {
  name: string;
  method: "GET" | "POST" | "PUT" | "DELETE";
  path: string;
  /** Distinguishes requests with the same path by this field of their body. */
  modifyType?: number;
  /** Whether the request needs no token, even under "/authsec/". */
  open?: boolean;
  /** Returns the body of the reply. Throws a `RequestRejection` to reject the request. */
  handle(call: CloudCall): unknown;
}

/** Rejects a request with a result code. */
export class RequestRejection extends Error {
  constructor(
    readonly code: string,
    readonly body?: unknown,
  ) {
    super(`refused with ${code}`);
  }
}
