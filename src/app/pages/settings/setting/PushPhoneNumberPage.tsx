import { useState } from "react";
import { parseRecord } from "#app/base/parseJson";
import { toastShow } from "#app/base/toast";
import { changePushSound, getUserConfig } from "#app/communication/requests/FetchByAccount";
import type { ReplyOf } from "#app/communication/rest/endpoint";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { FormPage } from "#app/widgets/frames/FormPage";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { isMobileNumber } from "#app/widgets/inputs/accountForm";
import { TextInputBottomLine } from "#app/widgets/inputs/TextInputBottomLine";

const SLOTS = [0, 1, 2];

function storedNumbers(pushPhone: unknown): string[] {
  const list = parseRecord(pushPhone)?.["phoneList"];
  return Array.isArray(list) ? list.map((number) => String(number ?? "")) : [];
}

/** Page for the phone numbers that get alarms as text messages. */
export function PushPhoneNumberPage({ navigator }: PageProps) {
  const { sendRequest, loadingOverlay } = useRequest();
  /** May contain more numbers than there are slots, stored by other apps. They are kept. */
  const [numbers, setNumbers] = useState<string[]>([]);
  const [isConfirming, setConfirming] = useState(false);
  // Slots that were skipped are empty.
  const filled = numbers.filter(Boolean);

  useOnMount(() => {
    sendRequest<ReplyOf<typeof getUserConfig>>({
      title: appText("正在加载"),
      isRead: true,
      send: (ok, fail) => getUserConfig({ nameList: ["pushPhone"] }, ok, fail),
      done: ({ pushPhone }) => setNumbers(storedNumbers(pushPhone)),
    });
  });

  const check = () => {
    if (!filled.every(isMobileNumber)) toastShow("手机号码有误，请重填");
    else if (filled.length === 0) toastShow("请先输入手机号码");
    else setConfirming(true);
  };
  const save = () => {
    setConfirming(false);
    const value = JSON.stringify({ phoneList: filled, disablePush: false });
    sendRequest({
      title: appText("正在保存"),
      send: (ok, fail) => changePushSound({ name: "pushPhone", value }, ok, fail),
      okToast: "保存成功",
      done: () => navigator.pop(),
    });
  };
  return (
    <FormPage title={appText("短信推送设置")} navigator={navigator} submitText={appText("保存")} onSubmit={check}>
      <div className="form">
        {SLOTS.map((slot) => (
          <TextInputBottomLine
            key={slot}
            title={`${appText("请输入手机号：")} ${slot + 1}`}
            leftImage="tabbar_mine_unselect"
            placeholder={appText("请输入手机号：")}
            keyboardType="numeric"
            message={numbers[slot]}
            onChangeText={(text) => setNumbers(Object.assign([...numbers], { [slot]: text.replace(".", "") }))}
          />
        ))}
      </div>
      <PopUpBoxModal
        visible={isConfirming}
        tipMessage={appText("修改后只有填写的手机号能收到短信，之前的手机号将收不到告警短信，确定要修改吗？")}
        cancleButtonAction={() => setConfirming(false)}
        okButtonAction={save}
      />
      {loadingOverlay}
    </FormPage>
  );
}
