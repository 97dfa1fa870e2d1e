import { useEffect, useState } from "react";
import type { DeviceRecord } from "../../../base/records";
import { toastShow } from "../../../base/toast";
import { publishWithResult } from "../../../communication/command/Mqtt";
import { AppData } from "../../../model/AppData";
import { sendOff } from "../../../model/onItsWay";
import { Storage } from "../../../model/Storage";
import { stateOf } from "../../../model/stateInfo";
import type { ControlViewProps } from "../../../navigation/registers";
import { appText } from "../../../translation/appText";
import { StatePicture } from "../../../widgets/controls/StatePicture";
import { SwitchButton } from "../../../widgets/controls/SwitchButton";
import { Wait } from "../../../widgets/controls/Wait";
import { AlertView } from "../../../widgets/dialogs/AlertView";

function unlock(lock: DeviceRecord): void {
  const { deviceKey, gatewayDeviceKey = "" } = lock;
  const { lock_addr } = stateOf(lock).function;
  if (!lock_addr) {
    toastShow(appText("未配置信息"));
    return;
  }
  const arrive = sendOff(lock);
  const end = (outcome: string) => () => {
    arrive();
    toastShow(outcome);
  };
  const command = { unlocking: true, lock_addr };
  publishWithResult(gatewayDeviceKey, deviceKey, "write", command, end(appText("开锁成功")), end(appText("开锁失败")));
}

/** Opens a door lock, as a rule only for who knows the account's password. */
export function SmartLockControlPage({ data }: ControlViewProps<DeviceRecord>) {
  const [needsPassword, setNeedsPassword] = useState(true);
  const [isAsked, ask] = useState(false);
  useEffect(() => Storage.get("unlocking_need_password", (text) => setNeedsPassword(text !== "false")), []);

  const close = () => ask(false);
  const check = ([typed]: string[]) => {
    close();
    // After a login by code the phone knows no password: then none is right.
    if (typed && typed === AppData.password) unlock(data);
    else toastShow(appText("密码错误"));
  };
  return (
    <div className="controlview">
      <div className="stage">
        <StatePicture record={data} size={80} />
      </div>
      <div className="commands">
        <SwitchButton name={appText("  开  ")} ClickCallBack={() => (needsPassword ? ask(true) : unlock(data))}>
          <Wait record={data} />
        </SwitchButton>
      </div>
      {isAsked && (
        <AlertView
          visible
          title={appText("请输入该账户的密码")}
          titleOfTextinputList={[""]}
          secureTextEntryArray={[true]}
          maxLengthArray={[28]}
          okButtonAction={check}
          cancleButtonAction={close}
        />
      )}
    </div>
  );
}
