import { requestSceneRun } from "#app/automation/requestSceneRun";
import { requestZoneStates } from "#app/automation/requestZoneStates";
import {
  blockingSensorNames,
  sceneSensorProblemTexts,
  sensorProblems,
  sensorProblemTexts,
  sensorsOfflineText,
} from "#app/automation/sensorProblems";
import { isZoneStateConfirmed } from "#app/automation/zoneCommandQueue";
import type { DefenceRecord, HomeRecord, SceneRecord } from "#app/base/records";
import { isOffline } from "#app/model/isOffline";
import { areZonesKnown, isNormalZone } from "#app/model/zones";
import { appText } from "#app/translation/appText";
import type { ReplyCallback } from "./reply";

export function executeScene(scene: SceneRecord, reply: ReplyCallback): void {
  const { alias = "", state, triggerList } = scene;
  const replyAbout = (text: string, problems: string[] = []) =>
    reply({ answer: [`"${alias}"${appText(text)}`, ...problems].join("\n") });
  if (state === "disable") {
    replyAbout(" 情景模式未开启");
  } else if (!triggerList?.some(({ type }) => type === "click")) {
    reply({ answer: appText("该情景模式未设置点击启动，不可立即启动"), found: [] });
  } else {
    reply({ answer: `${appText("正在执行情景模式 ")}"${alias}"`, found: [] });
    requestSceneRun(
      scene,
      () => replyAbout(" 情景模式执行成功", sceneSensorProblemTexts(scene)),
      () => replyAbout(" 情景模式执行失败，请重试"),
    );
  }
}

export function executeDevice(record: HomeRecord, isOn: boolean, reply: ReplyCallback): void {
  if (isOffline(record)) {
    reply({ answer: appText("设备已离线，检查连接后重试"), found: [] });
    return;
  }
  reply({ answer: appText("请稍候"), found: [] });
  record.attachInfo!.speech.onOff!(
    record,
    isOn,
    () => reply({ answer: appText("控制成功") }),
    // The marker means that the IR blaster hasn't learned this key of the remote.
    (failure) => reply({ answer: failure === "showVdevice" ? appText("该按键未学习") : failure }),
  );
}

/** Adds the zone's sensor problems to a text, because a user who arms the zone by voice doesn't see them. */
const withSensorProblems = (zone: DefenceRecord, text: string): string =>
  [text, ...sensorProblemTexts(zone)].join("\n");

/** Returns the reason if the zone's state can't or needn't be changed. */
function findRejection(zone: DefenceRecord, target: string): string | undefined {
  const offline = blockingSensorNames(zone);
  if (offline) return sensorsOfflineText(offline);
  if (!isNormalZone(zone)) return appText("该安防联动为24小时防区，不能撤防");
  if (target === "enable" && sensorProblems(zone)?.deleted === "all") return appText("请添加触发条件");
  if (zone.state !== target || !areZonesKnown() || !isZoneStateConfirmed(zone, target)) return undefined;
  return target === "enable"
    ? withSensorProblems(zone, appText("该安防联动已经为布防状态"))
    : appText("该安防联动已经为撤防状态");
}

function armedText(delayTime: DefenceRecord["delayTime"]): string {
  const delay = Number(delayTime) || 0;
  if (delay === 0) return appText("布防成功");
  return `${appText("布防成功，将在 ")}${Math.floor(delay / 60)}${appText("分 ")}${delay % 60}${appText("秒后生效")}`;
}

/** Arms or disarms a zone. The app shows its new state only when the home has reported it. */
export function executeDefence(zone: DefenceRecord, isArming: boolean, reply: ReplyCallback): void {
  const defenceState = isArming ? "enable" : "disable";
  const rejection = findRejection(zone, defenceState);
  if (rejection) {
    reply({ answer: rejection });
    return;
  }
  requestZoneStates(
    null,
    [{ defenceId: String(zone.defenceId), defenceState }],
    () => reply({ answer: isArming ? withSensorProblems(zone, armedText(zone.delayTime)) : appText("撤防成功") }),
    () => reply({ answer: appText("操作失败，请重试") }),
  );
}
