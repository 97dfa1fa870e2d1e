import { parseRecord } from "#app/base/parseJson";
import type { Fields, HomeRecord, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { CONTROL_LEARNED, CONTROL_MATCHED } from "#app/catalogue/SocketRemoteData";
import { appText } from "#app/translation/appText";
import { numberTexts } from "#app/widgets/inputs/numberTexts";

/** The selected state for an appliance. */
export interface RemoteChoice {
  acStatus: Fields | undefined;
  /** The learned button for this state, if one is selected. */
  learned?: Fields;
}

const actionOf = (device: HomeRecord, keyCode: unknown, acStatus: Fields): Fields => {
  const { vdeviceId, id = vdeviceId } = device as VdeviceRecord;
  return { id, idType: 2, keyCode, acStatus, changeWindDir: 0 };
};

/** The action of a remote that can send only learned states. */
export const learnedAction = {
  open: (action: Fields | undefined): RemoteChoice => ({ acStatus: action?.["acStatus"] }),
  result({ learned }: RemoteChoice, device: HomeRecord): Fields | string {
    if (!learned) return appText("请选择一个状态");
    return actionOf(device, learned["keyCode"], parseRecord(learned["acStatus"])!);
  },
};

interface Picker {
  field: string;
  label: string;
  unit?: string;
  /** The offered labels and their values. Automatic modes of an air conditioner aren't offered. */
  words: Record<string, number>;
}

const DEGREES = Object.fromEntries(numberTexts(16, 30).map((degrees, step) => [degrees, step]));

/** On, cooling, 16 °C, low fan speed, swinging */
const USUAL = { acPower: 0, acMode: 0, acTemp: 0, acWindSpeed: 1, acWindDir: 0 };

export const isMatched = (device: HomeRecord) => sameId((device as VdeviceRecord).controlType, CONTROL_MATCHED);
export const hasLearnedCodes = (device: HomeRecord) => sameId((device as VdeviceRecord).controlType, CONTROL_LEARNED);

/** The action of an air conditioner. With a code set of the cloud, it can have any state. */
export const airAction = {
  pickers: [
    [
      { field: "acPower", label: "开关", words: { 开: 0, 关: 1 } },
      { field: "acMode", label: "模式", words: { 制冷: 0, 制热: 1, 新风: 3, 除湿: 4 } },
    ],
    [
      { field: "acWindDir", label: "风向", words: { 摆风: 0, 固定风: 1 } },
      { field: "acWindSpeed", label: "风速", words: { 弱风: 1, 中风: 2, 强风: 3 } },
    ],
    [{ field: "acTemp", label: "设置温度", unit: "℃", words: DEGREES }],
  ] as Picker[][],
  open: learnedAction.open,
  /** Returns the selected labels in a row of pickers, "" for values that aren't offered. */
  chosen({ acStatus }: RemoteChoice, row: Picker[]): string[] {
    const state: Fields = { ...USUAL, ...acStatus };
    return row.map(({ field, words }) => Object.keys(words).find((word) => sameId(words[word], state[field])) ?? "");
  },
  pick({ acStatus }: RemoteChoice, row: Picker[], chosen: string[]): RemoteChoice {
    const values = row.map(({ field, words }, column) => [field, words[chosen[column]!]] as const);
    return { acStatus: { ...acStatus, ...Object.fromEntries(values.filter(([, value]) => value !== undefined)) } };
  },
  result(choice: RemoteChoice, device: HomeRecord): Fields | string {
    if (isMatched(device)) return actionOf(device, 1, { ...USUAL, ...choice.acStatus });
    return hasLearnedCodes(device) ? learnedAction.result(choice, device) : appText("未学习按键");
  },
};
