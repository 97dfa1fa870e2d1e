import { useEffect, useState } from "react";
import { Storage } from "#app/model/Storage";
import { appText } from "#app/translation/appText";
import { PasswordField } from "#app/widgets/inputs/PasswordField";
import { prefillField } from "#app/widgets/inputs/remembered";
import { TextInputBottomLine } from "#app/widgets/inputs/TextInputBottomLine";

/** Storage key for the name of the network. Its password is never stored. */
const WIFI_NAME = "wifiName";

export interface Wifi {
  ssid: string;
  password: string;
}

/**
 * Fields for the home's Wi-Fi, whose name a browser can't read. Call `remember` once a device has joined the network.
 */
export function useWifiFields(editable = true) {
  const [ssid, setSsid] = useState("");
  const [password, setPassword] = useState("");
  useEffect(() => void Storage.get(WIFI_NAME, (name = "") => prefillField(setSsid, name)), []);

  const fields = (
    <div className="form">
      <TextInputBottomLine
        leftImage="set_network"
        placeholder={appText("WIFI名称")}
        message={ssid}
        onChangeText={setSsid}
        editable={editable}
        maxLength={32}
      />
      <PasswordField
        leftImage="user_password"
        placeholder={appText("WIFI密码")}
        message={password}
        onChangeText={setPassword}
        editable={editable}
        maxLength={64}
      />
    </div>
  );
  const wifi: Wifi = { ssid, password };
  return { wifi, fields, remember: () => Storage.save(WIFI_NAME, ssid) };
}
