import type { CameraMaker } from "../../../settings";
import { parseRecord } from "../../base/parseJson";
import type { Fields } from "../../base/records";
import { hostSettings } from "../../platform/hostSettings";
import { httpRequest } from "../../platform/http";
import { appText } from "../../translation/appText";

/** How a camera's maker answers: `ok`, else the `message` says why. */
export interface MakerReply extends Fields {
  ok: boolean;
  message: string;
}

const addressOf = (maker: CameraMaker): string | undefined => hostSettings.cameraMakers?.[maker];

/** Whether there is anybody to call. */
export const isThere = (maker: CameraMaker): boolean => Boolean(addressOf(maker));

/**
 * Calls a camera's maker, who answers exactly once, also when nobody is there. The token says whose cameras these are.
 * `timeout`: for what takes longer than the usual 30 s (ms).
 */
export function askMaker(
  maker: CameraMaker,
  operation: string,
  given: Fields,
  token: string,
  done: (reply: MakerReply) => void,
  timeout?: number,
): void {
  const fail = (message: string) => done({ ok: false, message: appText(message) });
  const address = addressOf(maker);
  if (!address) {
    fail("此功能暂不可用");
    return;
  }
  httpRequest(
    {
      method: "POST",
      url: `${address}/${operation}`,
      headers: { "content-type": "application/json", token },
      body: JSON.stringify(given),
      timeout,
    },
    ({ body }) => {
      const reply = parseRecord(body);
      if (reply) done({ message: "", ...reply, ok: reply["ok"] === true });
      else fail("失败，请重试");
    },
    () => fail("网络请求失败"),
  );
}
