import { useState } from "react";
import { checkCameraPassword } from "#app/communication/cameras/LeChange";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { PasswordField } from "#app/widgets/inputs/PasswordField";
import type { PasswordCheckInputs } from "./openCameraAdding";
import { PasswordPage } from "./PasswordPage";

/** Page to enter the existing password of a camera. */
export function CamePasswordCheckPage({ deviceId, passwordRightAction, ...page }: PageProps & PasswordCheckInputs) {
  const [password, setPassword] = useState("");
  const prompt = appText("请输入设备密码");
  return (
    <PasswordPage
      {...page}
      title={appText("设备添加")}
      intro={prompt}
      notes={[
        appText("温馨提示:"),
        appText("如果遗忘密码，可将设备恢复默认配置后再添加至账号，已设置新的设备密码。"),
        appText("密码为8~32位中英文混合。"),
      ]}
      submitText={appText("下一步")}
      password={password}
      busy={appText("密码检测中..")}
      send={(ok, fail) => checkCameraPassword(deviceId, password, ok, fail)}
      done={passwordRightAction}
    >
      <PasswordField leftImage="user_password" placeholder={prompt} message={password} onChangeText={setPassword} />
    </PasswordPage>
  );
}
