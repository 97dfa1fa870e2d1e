import { debug } from "#app/base/debug";
import { parseRecord } from "#app/base/parseJson";
import type { Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import { bindToLogin } from "#app/model/session";
import { type HttpReply, httpRequest } from "#app/platform/http";
import { appText } from "#app/translation/appText";
import { type Result, readReply } from "./readReply";

export interface RestRequest {
  method: "GET" | "POST" | "PUT" | "DELETE";
  url: string;
  /** Values that are `undefined` or `null` aren't sent. */
  headers: Record<string, Id | null | undefined>;
  body?: Fields;
  /** Whether the reply is a list. */
  list?: boolean;
  /** Timeout (ms), for requests that wait for a user. Default: 30 s. */
  timeout?: number;
  /** Whether this is a logout request: its reply doesn't change the login data, and an expired token isn't renewed. */
  isLogout?: boolean;
}

/** Stores the login data that any reply may contain, also a rejection. */
function storeLogin(reply: HttpReply): void {
  const previousUserId = AppData.userId;
  AppData.token = reply.header("token") || AppData.token;
  AppData.refreshToken = reply.header("refreshtoken") || AppData.refreshToken;
  AppData.userId = reply.header("id") || AppData.userId;
  if (reply.header("resultcode") !== "2534") return;
  // The body contains the expired account, for the dialog that offers to renew it.
  const account = parseRecord(reply.body);
  if (!account?.["id"]) return;
  // Don't keep another account's tokens: otherwise that account's phone number or password would be changed.
  const token = reply.header("token") || (sameId(account["id"], previousUserId) ? AppData.token : undefined);
  const refreshToken = reply.header("refreshtoken") || undefined;
  Object.assign(AppData, { userId: account["id"], wechat: account["wechat"], token, refreshToken });
}

function textHeaders({ headers, body }: RestRequest): Record<string, string> {
  const type = body && "application/json";
  const all = { "content-type": type, ...headers, houseId: AppData.houseId || headers["houseId"] };
  return Object.fromEntries(
    Object.entries(all).flatMap(([name, value]) =>
      value === undefined || value === null ? [] : [[name, String(value)]],
    ),
  );
}

/** Sends a request once. Calls `lost` if the login has ended before the reply arrives. */
export function sendCall(call: RestRequest, done: (result: Result) => void, lost: () => void): void {
  const { method, url, body, list, timeout, isLogout } = call;
  debug(method, url);
  httpRequest(
    { method, url, headers: textHeaders(call), body: body && JSON.stringify(body), timeout },
    bindToLogin((reply) => {
      if (!isLogout) storeLogin(reply);
      done(readReply(reply, list));
    }, lost),
    bindToLogin(() => done({ text: appText("网络请求失败") }), lost),
  );
}
