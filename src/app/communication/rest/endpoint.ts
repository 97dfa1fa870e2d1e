import type { Fields, Id } from "../../base/records";
import { uuid } from "../../base/uuid";
import { AppData } from "../../model/AppData";
import { IP_CONFIG } from "./AppUrl";
import { type Fail, type Ok, Request, type RequestOptions } from "./Fetch";

type HeaderSet = () => RequestOptions["headers"];

/** What most calls carry. */
export const standard: HeaderSet = () => ({ ...loginOnly(), transactionId: uuid() });
export const loginOnly: HeaderSet = () => ({ token: AppData.token, userId: AppData.userId });
export const beforeLogin: HeaderSet = () => ({ transactionId: uuid() });
export const tokenOnly: HeaderSet = () => ({ transactionId: uuid(), token: AppData.token });

/** What one call makes of its arguments. */
interface Parts extends Pick<RequestOptions, "body" | "list" | "timeout"> {
  /** Follows the path. */
  id?: Id;
  headers?: RequestOptions["headers"];
}

type Method = RequestOptions["method"];
type Endpoint<A extends unknown[]> = (...args: [...A, ok: Ok, fail: Fail]) => void;

/** Makes the request function of one row. Without `parts` it takes a record and sends it as the body. */
export function endpoint(method: Method, path: string, login?: HeaderSet): Endpoint<[body: Fields]>;
export function endpoint<A extends unknown[]>(
  method: Method,
  path: string,
  login: HeaderSet,
  parts: (...args: A) => Parts,
): Endpoint<A>;
export function endpoint(
  method: Method,
  path: string,
  login = standard,
  parts: (...args: never[]) => Parts = (body: Fields) => ({ body }),
) {
  return (...args: unknown[]): void => {
    const [successCallBack, failCallBack] = args.slice(-2) as [Ok, Fail];
    const { id = "", headers, ...rest } = parts(...(args.slice(0, -2) as never[]));
    Request({
      method,
      url: IP_CONFIG.IP + path + encodeURIComponent(id),
      headers: { ...login(), ...headers },
      ...rest,
      successCallBack,
      failCallBack,
    });
  };
}
