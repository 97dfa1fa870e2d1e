import type { Fields } from "#app/base/records";
import type { Homes } from "../home/Homes";
import type { ServerReply, ServerRequest } from "../network/server";
import type { Accounts } from "./Accounts";
import { accountRequests } from "./account";
import { addingRequests } from "./adding";
import { bindingRequests } from "./binding";
import { type CloudRequest, RequestRejection } from "./CloudRequest";
import { deviceRequests } from "./device";
import { electricityRequests } from "./electricity";
import { energyClassRequests } from "./energyClass";
import { escrowRequests } from "./escrow";
import { feedbackRequests } from "./feedback";
import { firmwareRequests } from "./firmware";
import { homeRequests } from "./home";
import { messageRequests } from "./message";
import { meterRequests } from "./meter";
import { orderRequests } from "./order";
import { panelRequests } from "./panel";
import { remoteRequests } from "./remote";
import { replacementRequests } from "./replacement";
import { BAD_REQUEST, BAD_TOKEN } from "./resultCodes";
import { roomRequests } from "./room";
import { sceneRequests } from "./scene";
import { userConfigRequests } from "./userConfig";
import { vdeviceRequests } from "./vdevice";
import { vrvUnitRequests } from "./vrvUnit";
import { weatherRequests } from "./weather";
import { zoneRequests } from "./zone";

const keyOf = (method: string, path: string, modifyType?: unknown): string => [method, path, modifyType].join(" ");

const rows = new Map(
  [
    accountRequests,
    bindingRequests,
    homeRequests,
    roomRequests,
    orderRequests,
    addingRequests,
    deviceRequests,
    firmwareRequests,
    meterRequests,
    electricityRequests,
    energyClassRequests,
    vdeviceRequests,
    vrvUnitRequests,
    replacementRequests,
    remoteRequests,
    panelRequests,
    sceneRequests,
    zoneRequests,
    messageRequests,
    userConfigRequests,
    feedbackRequests,
    escrowRequests,
    weatherRequests,
  ]
    .flat()
    .map((row): [string, CloudRequest] => [keyOf(row.method, row.path, row.modifyType), row]),
);

/** An injected failure of a request. */
interface Failure {
  code?: string;
  headers?: Record<string, string>;
  body?: unknown;
  /** Whether no reply is sent at all. */
  hang?: boolean;
  /** Whether the request is executed, but its reply is lost. */
  lost?: boolean;
  /** Number of calls that fail. Defaults to all. */
  times?: number;
}

const LOG_LENGTH = 2000;

/** The cloud's REST service. */
export class Cloud {
  /** Injected failures by request name or path. */
  readonly failures = new Map<string, Failure>();
  /** The last `LOG_LENGTH` calls. */
  calls: Fields[] = [];

  constructor(
    private readonly homes: Homes,
    private readonly accounts: Accounts,
    private readonly broker: { readonly port: number },
    private readonly socketPassword = "0",
  ) {}

  /** Returns a promise if the request has to wait for something in the home. */
  answer({ method, path, headers, body }: ServerRequest): ServerReply | undefined | Promise<ServerReply> {
    const slash = path.lastIndexOf("/") + 1;
    const exactRow = rows.get(keyOf(method, path, body?.["modifyType"])) ?? rows.get(keyOf(method, path));
    const row = exactRow ?? rows.get(keyOf(method, path.slice(0, slash)));
    const name = row?.name ?? path;
    this.calls.push({ name, method, path, headers, body });
    if (this.calls.length > LOG_LENGTH) this.calls.shift();

    const failure = this.#failureOf(this.failures.has(name) ? name : path);
    if (failure?.hang) return undefined;
    if (failure && !failure.lost) return this.#reply(failure.code, failure.body, failure.headers);

    const account = this.accounts.ownerOf(headers["token"] ?? "", "access");
    if (path.startsWith("/authsec/") && !account && !row?.open) return this.#reply(BAD_TOKEN);
    if (!row || !body) return this.#reply(BAD_REQUEST);
    const replyHeaders = {};
    const refuse = (error: unknown): ServerReply => {
      if (error instanceof RequestRejection) return this.#reply(error.code, error.body, replyHeaders);
      throw error;
    };
    const id = exactRow ? "" : path.slice(slash);
    try {
      const { accounts, socketPassword } = this;
      const home = this.homes.of(account ?? accounts.demo);
      const { networked, labels } = this.homes;
      const brokerURL = `tcp://127.0.0.1:${this.broker.port}`;
      const reply = row.handle({
        ...{ home, accounts, account, brokerURL, networked, labels, socketPassword },
        ...{ headers, body, id, replyHeaders },
      });
      const accept = (content: unknown) => ({
        ...this.#reply("0", content, replyHeaders),
        ...(failure && { isLost: true }),
      });
      return reply instanceof Promise ? reply.then(accept, refuse) : accept(reply);
    } catch (error) {
      return refuse(error);
    }
  }

  #failureOf(name: string): Failure | undefined {
    const failure = this.failures.get(name);
    if (failure?.times !== undefined && --failure.times <= 0) this.failures.delete(name);
    return failure;
  }

  #reply(code = "0", body?: unknown, headers?: Record<string, string>): ServerReply {
    return { headers: { resultcode: code, ...headers }, body };
  }
}
