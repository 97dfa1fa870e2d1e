import { appText } from "../translation/appText";

type Ok = () => void;
type Fail = (text: string) => void;

/** Fills the model from the phone's copy of the home. There is none yet, so a login takes the cloud's road. */
export function getAppDataFromSQLite(_ok: Ok, fail: Fail): void {
  fail(appText("数据库操作失败"));
}

/** The same with what hangs on one gateway alone, for a login without the cloud. */
export function getGatewayFromSQLite(_gatewayKey: string, _ok: Ok, fail: Fail): void {
  fail(appText("数据库操作失败"));
}
