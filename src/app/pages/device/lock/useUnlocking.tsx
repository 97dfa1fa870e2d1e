import { type ReactNode, useEffect, useState } from "react";
import type { DeviceRecord } from "#app/base/records";
import { showMessage } from "#app/base/showMessage";
import { toastShow } from "#app/base/toast";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { AppData } from "#app/model/AppData";
import { markPending } from "#app/model/pendingCommands";
import { Storage } from "#app/model/Storage";
import { stateOf } from "#app/model/stateInfo";
import { appText } from "#app/translation/appText";
import { AlertView } from "#app/widgets/dialogs/AlertView";

function unlock(lock: DeviceRecord): void {
  const { deviceKey, gatewayDeviceKey = "", alias = "" } = lock;
  const { lock_addr } = stateOf(lock).function;
  if (!lock_addr) {
    toastShow(appText("未配置信息"));
    return;
  }
  const clearPending = markPending(lock);
  const end = (outcome: string) => () => {
    clearPending();
    toastShow(outcome);
  };
  const command = { unlocking: true, lock_addr };
  const [opened, failed] = [appText("开锁成功"), appText("开锁失败")];
  // The user may have left after the error message: a door must not stay open unnoticed.
  const late = () => showMessage([alias, opened].join("\n\n"));
  publishWithResult(gatewayDeviceKey, deviceKey, "write", command, end(opened), end(failed), undefined, late);
}

/**
 * Returns a function that unlocks a door lock, by default only with the account's password. Render `question`, which
 * asks for it.
 */
export function useUnlocking(lock: DeviceRecord): { open(): void; question: ReactNode } {
  const [needsPassword, setNeedsPassword] = useState(true);
  const [isDialogOpen, setDialogOpen] = useState(false);
  useEffect(() => void Storage.get("unlocking_need_password", (text) => setNeedsPassword(text !== "false")), []);

  const close = () => setDialogOpen(false);
  const check = ([typed]: string[]) => {
    close();
    if (typed && typed === AppData.password) unlock(lock);
    else toastShow(appText("密码错误"));
  };
  const question = isDialogOpen && (
    <AlertView
      visible
      title={appText("请输入该账户的密码")}
      titleOfTextinputList={[""]}
      secureTextEntryArray={[true]}
      maxLengthArray={[28]}
      okButtonAction={check}
      cancleButtonAction={close}
    />
  );
  const open = () => {
    if (!needsPassword) unlock(lock);
    else if (AppData.password) setDialogOpen(true);
    // After a login by code the password isn't stored, so the correct one would be rejected.
    else toastShow(appText("请用账号密码登录后再开锁"));
  };
  return { open, question };
}
