import { useState } from "react";
import { isRecord } from "#app/base/parseJson";
import { sameId } from "#app/base/sameId";
import { loadHome } from "#app/communication/command/homeLoading";
import { AppData } from "#app/model/AppData";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal, PopUpBoxSingleModel } from "#app/widgets/dialogs/PopUpBox";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";

const DONE = 0;
const FAILED = 1;

/** Shows the result of a replacement that was started on this phone. */
export function ReplaceResultView({ navigator }: { navigator: Navigator }) {
  const [result, setResult] = useState<{ alias: string; done: boolean }>();
  const close = () => setResult(undefined);

  useAppEvent("deviceGatewayReplace", (notice) => {
    const { cmd, deviceKey, data } = notice;
    const { resultCode, type } = isRecord(data) ? data : {};
    const replaced = (cmd === "replaceGateway" ? AppData.gatewayMap : AppData.deviceMap).get(String(deviceKey));
    if (!replaced) return;
    const alias = replaced.alias ?? "";
    const isStartedHere = AppData.replaceList.has(String(deviceKey));
    if (sameId(resultCode, DONE)) {
      loadHome();
      if (isStartedHere && sameId(type, 0)) setResult({ alias, done: true });
    } else if (isStartedHere && sameId(resultCode, FAILED)) {
      setResult({ alias, done: false });
    }
  });

  const openHistory = () => {
    const name = appText("替换历史");
    if (navigator.getCurrentRoutes().at(-1)?.name !== name) navigator.push({ name, component: "DeviceReplaceList" });
    close();
  };
  return (
    <>
      <PopUpBoxSingleModel
        visible={result?.done === true}
        tipMessage={`${result?.alias}${appText("替换成功")}`}
        buttonAction={close}
      />
      <PopUpBoxModal
        visible={result?.done === false}
        tipMessage={`${result?.alias}${appText("替换失败，点击确定进入替换历史页面")}`}
        okButtonAction={openHistory}
        cancleButtonAction={close}
      />
    </>
  );
}
