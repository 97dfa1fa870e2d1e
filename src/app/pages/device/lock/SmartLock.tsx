import { useRef, useState } from "react";
import { EditableWhenReady } from "#app/automation/EditableWhenReady";
import { isCloudLogin } from "#app/base/flags";
import { recordsIn } from "#app/base/parseJson";
import type { DeviceRecord, Fields } from "#app/base/records";
import { updateSmartLockFunction } from "#app/communication/requests/DeviceRequests";
import type { Ok } from "#app/communication/rest/Fetch";
import { InitDataAfterConnect } from "#app/communication/sync/InitDataAfterConnect";
import { AppData } from "#app/model/AppData";
import { changeDevice } from "#app/model/changeDevice";
import { isHomeFresh } from "#app/model/homeFreshness";
import { changeState, stateOf } from "#app/model/stateInfo";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { PendingSpinner } from "#app/widgets/controls/PendingSpinner";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { useDeviceConfigSave } from "#app/widgets/hooks/useDeviceConfigSave";
import { usePushSwitches } from "#app/widgets/hooks/usePushSwitches";
import { Text_Input } from "#app/widgets/inputs/Text_Input";
import { SettingRows } from "#app/widgets/lists/SettingRows";
import { mergeUsers } from "./mergeUsers";
import { SetupStep } from "./SetupStep";
import { useUnlocking } from "./useUnlocking";
import "./lock.css";

const hasContent = (value: unknown): boolean => String(value ?? "") !== "";

/**
 * Settings of a door lock: unlocks it, and contains its notifications, its connection to this home, and the names of
 * its users.
 */
export function SmartLock({ deviceData }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { deviceKey } = deviceData;
  const { lock_addr, user_no: paired } = stateOf(deviceData).function;
  const { loadingOverlay, ...pushes } = usePushSwitches(deviceData);
  const shownUsers = useRef<Fields[]>([]);
  const { open, question } = useUnlocking(deviceData);
  /** Names that were typed here, by user number. */
  const [typed, setTyped] = useState<Record<string, string>>({});
  const usersOf = (lock: DeviceRecord) => {
    shownUsers.current = mergeUsers(shownUsers.current, recordsIn(stateOf(lock).function["user_no_list"]));
    return shownUsers.current.map((user) => {
      const user_no_alias = typed[user["user_no"]];
      return user_no_alias === undefined ? user : { ...user, user_no_alias };
    });
  };

  const changed = useDeviceConfigSave({
    title: appText("正在保存"),
    run(ok, fail) {
      const send = () => {
        const users = usersOf(AppData.deviceMap.get(deviceKey) ?? deviceData);
        const taken: Ok = (reply) => {
          changeDevice(deviceKey, (lock) =>
            changeState(lock, (state) => {
              state.function["user_no_list"] = users;
            }),
          );
          ok(reply);
        };
        updateSmartLockFunction(deviceKey, users, taken, fail);
      };
      // The request contains the complete list: a stale one would undo changes from other phones, and delete new users.
      if (isHomeFresh()) send();
      else InitDataAfterConnect(send, fail);
    },
    failToast: appText("保存失败"),
  });
  const rename = (user: string, name: string) => {
    changed();
    setTyped({ ...typed, [user]: name });
  };
  return (
    <div className="smartlock">
      <RoundTextButton title={appText("开锁")} onPress={open}>
        <PendingSpinner record={deviceData} />
      </RoundTextButton>
      <EditableWhenReady isReady={isCloudLogin()}>
        <SettingRows {...pushes} />
      </EditableWhenReady>
      <div className="rows">
        <SetupStep
          title={appText("获取无线模块地址")}
          isDone={hasContent(lock_addr)}
          hint={appText("长按模块的复位按钮直至红绿灯同时亮起")}
          picture="smart_lock_addr"
        />
        <SetupStep
          title={appText("和智能门锁配对")}
          isDone={hasContent(paired)}
          hint={appText("请按说明书进行具体操作")}
        />
      </div>
      <p className="cap">{appText("用户编辑")}</p>
      <EditableWhenReady isReady={isCloudLogin()}>
        <div className="rows">
          {usersOf(deviceData).map(({ user_no, user_no_alias }) => (
            // biome-ignore lint/a11y/noLabelWithoutControl: the text field is its control
            <label className="row user" key={user_no}>
              <span>{user_no}</span>
              <Text_Input
                message={String(user_no_alias ?? user_no)}
                onValueChanged={(name) => rename(user_no, name)}
                placeholder={appText("请输入名称")}
              />
            </label>
          ))}
        </div>
      </EditableWhenReady>
      {question}
      {loadingOverlay}
    </div>
  );
}
