import { useState } from "react";
import { initDevice } from "#app/communication/cameras/LeChange";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { PasswordField } from "#app/widgets/inputs/PasswordField";
import type { FirstPasswordInputs } from "./openCameraAdding";
import { PasswordPage } from "./PasswordPage";

/** Page to set the password of a new camera. */
export function CameraInitPage({ deviceId, cameraInitSuccess, ...page }: PageProps & FirstPasswordInputs) {
  const [password, setPassword] = useState("");
  const [again, setAgain] = useState("");
  return (
    <PasswordPage
      {...page}
      title={appText("初始化设备")}
      intro={appText("请输入8-32个字母、数字或符号组合的初始化密码")}
      notes={[appText("设备将会接入云平台，请妥善保管设备初始化密码，防止泄露。")]}
      submitText={appText("初始化设备")}
      password={password}
      differs={again !== password}
      busy={appText("初始化中..")}
      send={(ok, fail) => initDevice(deviceId, password, ok, fail)}
      done={cameraInitSuccess}
    >
      <PasswordField title={appText("新密码： ")} message={password} onChangeText={setPassword} />
      <PasswordField title={appText("确认密码：")} message={again} onChangeText={setAgain} />
    </PasswordPage>
  );
}
