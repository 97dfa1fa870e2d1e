import type { Fields, Id } from "../base/records";
import { appText } from "../translation/appText";

/** The link to a gateway on the home's network. No login opens it yet, so nothing can be sent over it. */
export function sendTCPMessageControlDevices(_deviceKey: string, _command: Fields): void {}

export function sendTCPMessagePerformScene(_sceneId: Id, _ok: () => void, fail: (text: string) => void): void {
  fail(appText("超时，请重试"));
}

export function cutTCPSocket(): void {}
