import { useEffect, useState } from "react";
import { toastShow } from "#app/base/toast";
import { cancelVideoRequest, openMonitorPage } from "#app/communication/sync/intercom/intercomService";
import type { PageProps } from "#app/navigation/screenRegistries";
import { isAndroid } from "#app/platform/phone";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { Overlay } from "#app/widgets/dialogs/Overlay";
import { TitleView } from "#app/widgets/frames/TitleView";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import "./door.css";

const STATIONS: [name: string, station: number][] = [
  ["门口机一", 1],
  ["门口机二", 2],
  ["门口机三", 3],
  ["门口机四", 4],
  ["围墙机一", 20001],
  ["围墙机二", 20002],
  ["围墙机三", 20003],
  ["围墙机四", 20004],
];

const help = (): string =>
  [
    appText("操作说明:\n"),
    `1.${appText("请确保手机与室内机在同一局域网下，否则将不能成功操作\n")}`,
    `2.${appText("本功能要求室内机版本在")}v1.3.4${appText(isAndroid ? "及以上\n" : "及以上")}`,
    isAndroid ? `3.${appText("请到系统“设置”中将APP的“锁屏显示”权限修改为“允许”")}` : "",
  ].join("");

/** Page to watch the video of a door station. */
export function DoorStationMonitorPage({ navigator }: PageProps) {
  const [[name, station], choose] = useState(STATIONS[0]!);
  const [open, setOpen] = useState<"list" | "help">();
  const close = () => setOpen(undefined);
  useAppEvent("SelectedIndex", close);
  useEffect(() => cancelVideoRequest, []);
  return (
    <div className="settings doorstation">
      <TitleView
        title={appText("门口机")}
        navigator={navigator}
        isShowMenu={false}
        isShowRightBtn
        isWordRightBtn={false}
        rightImage="info"
        rightLabel={appText("操作说明:\n").trim()}
        rightAddButtonAction={() => setOpen("help")}
      />
      <h2>{appText("选择设备")}</h2>
      <button type="button" className="selector" aria-haspopup="listbox" onClick={() => setOpen("list")}>
        {appText(name)}
        <Picture name="common_down.png" />
      </button>
      <button
        type="button"
        className="btn"
        onClick={() => openMonitorPage(station, () => toastShow(appText("正在尝试连接室内机，请点击重试")))}
      >
        {appText("监视")}
      </button>
      {open && (
        <Overlay dim="none" onGround={close} onBack={close}>
          {open === "help" ? (
            <button type="button" className="doorhelp" onClick={close}>
              {help()}
            </button>
          ) : (
            <div className="doorlist" role="listbox">
              {STATIONS.map((item) => (
                <button
                  type="button"
                  role="option"
                  aria-selected={item[1] === station}
                  key={item[1]}
                  onClick={() => {
                    choose(item);
                    close();
                  }}
                >
                  {appText(item[0])}
                  <SelectionMark isSelected={item[1] === station} />
                </button>
              ))}
            </div>
          )}
        </Overlay>
      )}
    </div>
  );
}
