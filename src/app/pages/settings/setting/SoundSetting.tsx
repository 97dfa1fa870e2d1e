import { useState } from "react";
import { parseRecord } from "#app/base/parseJson";
import { toastShow } from "#app/base/toast";
import { changePushSound, getUserConfig } from "#app/communication/requests/FetchByAccount";
import type { ReplyOf } from "#app/communication/rest/endpoint";
import type { PageProps } from "#app/navigation/screenRegistries";
import { PUSH_SOUNDS, playPushSound, SILENCE } from "#app/platform/pushSounds";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { SelectableCell } from "./SelectableCell";

/** Names of the sounds, in the order of `PUSH_SOUNDS`. */
const NAMES = ["默认", "消息", "警报", "警笛", "青春", "静音"];

function storedSound(pushSound: unknown): number {
  const { disableSound, defence } = parseRecord(pushSound) ?? {};
  return Math.max(0, PUSH_SOUNDS.indexOf(disableSound === true ? SILENCE : defence));
}

function configured(index: number): string {
  const sound = PUSH_SOUNDS[index];
  return JSON.stringify(sound === SILENCE ? { disableSound: true } : { defence: sound, device: sound });
}

/** Page to select the sound of notifications, for all phones of the account. */
export function SoundSetting({ navigator }: PageProps) {
  const { sendRequest, loadingOverlay } = useRequest();
  const [chosen, setChosen] = useState<number>();
  useOnMount(() => {
    sendRequest<ReplyOf<typeof getUserConfig>>({
      title: appText("正在加载"),
      isRead: true,
      send: (ok, fail) => getUserConfig({ nameList: ["pushSound"] }, ok, fail),
      done: ({ pushSound }) => setChosen(storedSound(pushSound)),
    });
    return () => void playPushSound(SILENCE);
  });

  const choose = (index: number) => {
    setChosen(index);
    void playPushSound(PUSH_SOUNDS[index]);
  };
  const save = () => {
    if (chosen === undefined) {
      toastShow(appText("请选择一项"));
      return;
    }
    sendRequest({
      title: appText("正在保存"),
      send: (ok, fail) => changePushSound({ name: "pushSound", value: configured(chosen) }, ok, fail),
      okToast: appText("保存成功"),
      done: () => navigator.pop(),
    });
  };
  return (
    <SettingsPage title={appText("推送声音")} navigator={navigator} onAction={save}>
      <div className="rows">
        {NAMES.map((name, index) => (
          <SelectableCell
            key={name}
            leftContext={appText(name)}
            isSelected={index === chosen}
            index={index}
            onClickCell={choose}
          />
        ))}
      </div>
      {loadingOverlay}
    </SettingsPage>
  );
}
