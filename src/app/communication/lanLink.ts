import type { Fields, Id } from "../base/records";
import { appText } from "../translation/appText";

/** The link to a gateway on the home's network. No login opens it yet, so nothing can be sent over it. */
export function sendTCPMessageControlDevices(_deviceKey: string, _command: Fields): void {}

export function sendTCPMessagePerformScene(_sceneId: Id, _ok: () => void, fail: (text: string) => void): void {
  fail(appText("超时，请重试"));
}

export function cutTCPSocket(): void {}

/** Fills the model from the phone's copy of the home. There is none yet, so a login takes the cloud's road. */
export function getAppDataFromSQLite(_onSuccess: () => void, onFail: (text: string) => void): void {
  onFail(appText("数据库操作失败"));
}
