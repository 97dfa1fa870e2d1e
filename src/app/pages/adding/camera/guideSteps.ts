import { C5S, C6HC, C6HN, CTQ5X, TF1, TP1, TP1S, TP7 } from "#app/base/cameraModels";

export interface GuideStep {
  picture: string;
  note?: string;
}

const POWER_STEP: GuideStep = { picture: "wired_step1", note: "1、设备连接电源。" };
const CONTINUE_STEP: GuideStep = { picture: "wired_step3" };

const C6H = { picture: "wireless_c6hn_step2", note: "注：耐心等待约1分钟，若未见蓝灯快闪，长按reset键10秒" };
const RED_AND_BLUE = { picture: "wireless_c5s_step2", note: "注：若未见红色、蓝色交替闪烁，长按reset键3秒" };

/** The step that prepares each model for Wi-Fi. */
const PREPARE_STEPS: ReadonlyMap<string, GuideStep> = new Map<string, GuideStep>([
  [TF1, { picture: "wireless_tf1_step2", note: "注：若未见红外灯闪烁，长按reset键10秒" }],
  [TP1S, { picture: "wireless_tp1s_step2", note: "注：若未见绿灯闪烁，长按reset键10秒" }],
  [TP1, { picture: "wireless_tp1_step2" }],
  [TP7, { picture: "wireless_tp7_step2" }],
  [C6HN, C6H],
  [C6HC, C6H],
  [C5S, RED_AND_BLUE],
  [CTQ5X, RED_AND_BLUE],
]);

export const WIRED_STEPS: readonly GuideStep[] = [POWER_STEP, { picture: "wired_step2" }, CONTINUE_STEP];

/** Returns `undefined` for a model without pictures. */
export function wirelessSteps(model: string): readonly GuideStep[] | undefined {
  const prepareStep = PREPARE_STEPS.get(model);
  return prepareStep && [POWER_STEP, prepareStep, CONTINUE_STEP];
}
