import { useState } from "react";
import { formatTime, today } from "#app/base/formatDate";
import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { _publishBackup } from "#app/communication/command/Mqtt";
import { AppData } from "#app/model/AppData";
import { isOffline } from "#app/model/isOffline";
import type { PageProps } from "#app/navigation/screenRegistries";
import { AlertView } from "#app/widgets/dialogs/AlertView";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import "./setting.css";

const NONE = "没有在线网关";

interface Backup {
  question: string;
  command: Fields;
}

const LOG: Backup = { question: "是否开始备份日志", command: { logBackup: "" } };
const DATABASE: Backup = { question: "是否开始备份数据库", command: { databaseBackup: "" } };
const logUntil = (time: string): Backup => ({
  question: `${LOG.question}\n到 ${time} 为止`,
  command: { logBackup: time },
});

const timeNow = (now = new Date()): string =>
  `${today(now)} ${formatTime(now.getHours(), now.getMinutes(), now.getSeconds())}`;

/** Page for installers, whose texts aren't translated. Makes a gateway back up its log or its database. */
export function DebugFunctionsPage({ navigator }: PageProps) {
  const [gateways] = useState(() => [...AppData.gatewayMap.values()].filter(({ offline }) => !offline));
  const [opened] = useState(timeNow);
  const [chosen, setChosen] = useState<string>();
  const [isTimeAsked, setTimeAsked] = useState(false);
  const [backup, setBackup] = useState<Backup>();

  const withGateway = (act: () => void) => () => {
    if (gateways.length === 0) toastShow(NONE);
    else if (chosen === undefined) toastShow("请选择一个网关");
    else act();
  };
  const send = () => {
    const gateway = AppData.gatewayMap.get(chosen!);
    if (gateway && !isOffline(gateway, "offline")) _publishBackup(gateway.deviceKey, backup!.command);
    setBackup(undefined);
  };
  const functions = [
    { title: "立即备份日志", act: () => setBackup(LOG) },
    { title: "定时备份日志", act: () => setTimeAsked(true) },
    { title: "备份数据库", act: () => setBackup(DATABASE) },
  ];
  return (
    <SettingsPage title="调试功能" navigator={navigator} className="debugging">
      {gateways.length === 0 && <NoneInfoView imageSource="none_router" info={NONE} />}
      <div className="rows">
        {gateways.map(({ deviceKey, alias = "" }) => (
          <CommonCell_PTP
            key={deviceKey}
            title={alias}
            isSelected={chosen === deviceKey}
            clickAction={() => setChosen(deviceKey)}
          />
        ))}
      </div>
      <footer>
        {functions.map(({ title, act }) => (
          <button type="button" key={title} onClick={withGateway(act)}>
            {title}
          </button>
        ))}
      </footer>
      {isTimeAsked && (
        <AlertView
          visible
          title="请输入备份停止时间(格式)"
          titleOfTextinputList={[""]}
          textValueArray={[opened]}
          placeholderArray={[opened]}
          maxLengthArray={[19]}
          cancleButtonAction={() => setTimeAsked(false)}
          okButtonAction={([time = ""]) => {
            setTimeAsked(false);
            setBackup(logUntil(time));
          }}
        />
      )}
      <PopUpBoxModal
        visible={backup !== undefined}
        tipMessage={backup?.question}
        cancleButtonAction={() => setBackup(undefined)}
        okButtonAction={send}
      />
    </SettingsPage>
  );
}
