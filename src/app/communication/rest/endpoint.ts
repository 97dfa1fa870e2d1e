import type { Fields, Id } from "#app/base/records";
import { uuid } from "#app/base/uuid";
import { AppData } from "#app/model/AppData";
import { IP_CONFIG } from "./AppUrl";
import { type Fail, type Ok, Request, type RequestOptions, type UntypedReply } from "./Fetch";
import { type Parser, unparsed } from "./replyParsers";

type HeaderSet = () => RequestOptions["headers"];

/** The headers of most requests. */
export const standardHeaders: HeaderSet = () => ({ ...loginHeaders(), transactionId: uuid() });
export const loginHeaders: HeaderSet = () => ({ token: AppData.token, userId: AppData.userId });
export const anonymousHeaders: HeaderSet = () => ({ transactionId: uuid() });
export const tokenHeaders: HeaderSet = () => ({ transactionId: uuid(), token: AppData.token });

/** The parts of a request, made from the arguments of its function. */
interface Parts extends Pick<RequestOptions, "body" | "list" | "timeout"> {
  /** Appended to the path. */
  id?: Id;
  headers?: RequestOptions["headers"];
}

type Method = RequestOptions["method"];
type Endpoint<A extends unknown[], Reply> = (...args: [...A, ok: Ok<Reply>, fail: Fail]) => void;

/** The type of a request's reply. */
export type ReplyOf<Request extends (...args: never[]) => void> =
  Parameters<Request> extends [...unknown[], Ok<infer Reply>, Fail] ? Reply : never;

/** For requests that send their argument as the body. */
export const asBody = (body: Fields): Parts => ({ body });

/** Returns a function that sends a request. `read` parses the reply, and adds its type. Default: an untyped reply. */
export function endpoint(method: Method, path: string, headers?: HeaderSet): Endpoint<[body: Fields], UntypedReply>;
export function endpoint<A extends unknown[], Reply = UntypedReply>(
  method: Method,
  path: string,
  headers: HeaderSet,
  parts: (...args: A) => Parts,
  read?: Parser<Reply>,
): Endpoint<A, Reply>;
export function endpoint(
  method: Method,
  path: string,
  headers = standardHeaders,
  parts: (...args: never[]) => Parts = asBody,
  read: Parser<unknown> = unparsed,
) {
  return (...args: unknown[]): void => {
    const [ok, failCallBack] = args.slice(-2) as [Ok<unknown>, Fail];
    const { id = "", headers: extraHeaders, ...rest } = parts(...(args.slice(0, -2) as never[]));
    Request({
      method,
      url: IP_CONFIG.IP + path + encodeURIComponent(id),
      headers: { ...headers(), ...extraHeaders },
      ...rest,
      successCallBack: (reply) => ok(read(reply)),
      failCallBack,
    });
  };
}
