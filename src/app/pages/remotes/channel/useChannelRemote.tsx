import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import type { KeyHandlers } from "#app/automation/remote/KeypadView";
import { noop } from "#app/base/noop";
import { isRecord, parseRecord } from "#app/base/parseJson";
import type { VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import { commandTarget } from "#app/catalogue/DataConvertCenter";
import { isLearned, learnedKeyCommand } from "#app/catalogue/kinds/remotes";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { appText } from "#app/translation/appText";
import { sendDeviceCommand } from "#app/widgets/controls/sendDeviceCommand";
import { LoadingView } from "#app/widgets/dialogs/LoadingView";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";

/** Timeout for finding and pressing the button on the original remote (ms). */
const LEARN_TIMEOUT_MS = 8000;

const OUTCOMES: Record<string, string> = { success: "学习成功", timeout: "学习超时" };

/** Returns the result if the IR blaster's report is about teaching this button, otherwise `undefined`. */
function outcomeOf(data: string, deviceKey: string, key: number): string | undefined {
  if (!data.includes("infrared_learn_result")) return undefined;
  const report = parseRecord(data);
  const fn = report?.["function"];
  if (report?.["deviceKey"] !== deviceKey || !isRecord(fn) || !sameId(fn["infrared_learn_key"], key)) return undefined;
  const result = fn["infrared_learn_result"];
  return result === undefined ? undefined : (OUTCOMES[String(result)] ?? "学习失败");
}

/**
 * Returns the handlers for the buttons of an appliance behind a gateway's IR blaster. A tap sends a button, or teaches
 * it if it has no code yet. A long press always teaches it.
 */
export function useChannelRemote(record: VdeviceRecord): { use: Required<KeyHandlers>; loadingOverlay: ReactNode } {
  const [learning, learn] = useState<number>();
  const end = (text: string) => {
    learn(undefined);
    toastShow(appText(text));
  };
  useAppEvent("deviceState", ({ data }) => {
    const outcome = learning !== undefined && outcomeOf(data, record.masterDeviceKey, learning);
    if (outcome) end(outcome);
  });
  const onTimeout = useEffectEvent(() => end("学习 超时"));
  useEffect(() => {
    if (learning === undefined) return undefined;
    const timer = setTimeout(() => onTimeout(), LEARN_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [learning]);

  const longPress: KeyHandlers["tap"] = ({ code }) => {
    learn(code);
    const { gatewayKey, deviceKey } = commandTarget(record);
    const lesson = { infrared_learn_code: 0, infrared_learn_key: code };
    // Only the IR blaster's report contains the result.
    publishWithResult(gatewayKey, deviceKey, "write", lesson, noop, noop);
  };
  const showResult = (isOk: boolean) => toastShow(appText(isOk ? "发送成功" : "发送失败"));
  const tap: KeyHandlers["tap"] = (key) =>
    isLearned(record, key.code)
      ? sendDeviceCommand(record, learnedKeyCommand(key.code), showResult, noop)
      : longPress(key);
  return {
    use: { tap, longPress, isLearned: (code) => isLearned(record, code) },
    loadingOverlay: (
      <LoadingView isShow={learning !== undefined} title={appText("请点击遥控器对应按键学习")} isDismissible />
    ),
  };
}
