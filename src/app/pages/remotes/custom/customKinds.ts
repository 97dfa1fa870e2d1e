import { BOX_KEYPAD, FAN_KEYPAD, type Keypad, type RemoteKey, TV_KEYPAD } from "#app/automation/remote/keypads";
import type { VdeviceRecord } from "#app/base/records";
import { opener } from "#app/navigation/opener";
import type { PageFor } from "#app/navigation/PageInputs";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { type CustomKey, keyIconNumber, keyIconOf, type LearnType } from "./layout";

interface OwnKind {
  title: string;
  picture: string;
  /** The pages that offer its buttons, and that edit the existing ones. */
  template: PageFor<CustomRemoteInputs>;
  editor: PageFor<RemoteEditorInputs>;
  /** The buttons that it offers: in a grid, in rows, or as a complete remote. */
  keys?: readonly RemoteKey[];
  rows?: Keypad["rows"];
  keypad?: Keypad;
  /** Codes of buttons that have a name instead of an icon on the custom remote. */
  words?: readonly number[];
  /** Codes of buttons whose initial name is translated. */
  translated?: readonly number[];
}

const pictured = (learnType: LearnType, labels: string[]): RemoteKey[] =>
  labels.map((label, code) => ({ code, label, picture: keyIconOf(learnType, code) }));

const PRESETS = ["制热+中风+28℃", "排风+26℃", "制冷+中风+23℃", "除湿+23℃"];
const WORDS = [7, 8, 9];

/** Appliances for a custom remote, in the order in which they are offered. */
export const customKinds: Record<LearnType, OwnKind> = {
  HEATER: {
    title: "热水器",
    picture: "heater",
    template: "CustomHeaterPage",
    editor: "EditBtnAirPage",
    keys: pictured("HEATER", ["开/关"]),
  },
  AIR: {
    title: "空调",
    picture: "v_on_air",
    template: "CustomAirPage",
    editor: "EditBtnAirPage",
    keys: [
      ...pictured("AIR", ["开机", "关机", "循环", "睡眠"]),
      ...PRESETS.map((label, index) => ({ code: 51 + index, label })),
    ],
  },
  TV: {
    title: "电视",
    picture: "v_on_tv",
    template: "CustomInfraredTV",
    editor: "EditBtnTVPage",
    keypad: TV_KEYPAD,
    words: WORDS,
  },
  TVBOX: {
    title: "机顶盒",
    picture: "v_on_box",
    template: "CustomInfraredTVBox",
    editor: "EditBtnTVPage",
    keypad: BOX_KEYPAD,
    words: WORDS,
    translated: [0, 10, 11, 12, 13],
  },
  FAN: {
    title: "风扇",
    picture: "v_on_fan",
    template: "CustomInfraredFan",
    editor: "EditBtnAirPage",
    rows: FAN_KEYPAD.rows,
  },
};

/** Returns the appliance that a template page is for. */
export const applianceOfTemplate = (page: string): LearnType =>
  (Object.keys(customKinds) as LearnType[]).find((learnType) => customKinds[learnType].template === page)!;

/** Returns the button of a custom remote for a button of a template. */
export function toCustomKey(learnType: LearnType, { code, label, picture }: RemoteKey): CustomKey {
  const { words, translated } = customKinds[learnType];
  const isWord = !picture || words?.includes(code);
  return {
    name: translated?.includes(code) ? appText(label) : label,
    ...(!isWord && { img: keyIconNumber(learnType, code) }),
    keyCode: code,
  };
}

export interface CustomRemoteInputs {
  /** The copy of the remote that its pages share. Saved changes are also written to it. */
  data: VdeviceRecord;
  /** "Edit" if the pages were opened from an existing remote. */
  pushType?: "Edit";
}

export interface RemoteEditorInputs extends CustomRemoteInputs {
  learnType: LearnType;
  btnList?: CustomKey[];
}

export interface RemoteTeachingInputs extends CustomRemoteInputs {
  learnType: LearnType;
  btnInfo: CustomKey;
  /** Index of the button in its template. */
  index?: number;
}

export const openApplianceKinds = opener("CustomSelectPage");
export const openTemplate = (navigator: Navigator, learnType: LearnType, params: CustomRemoteInputs): void =>
  opener(customKinds[learnType].template)(navigator, params);
export const openCustomRemoteEditor = (navigator: Navigator, params: RemoteEditorInputs): void =>
  opener(customKinds[params.learnType].editor)(navigator, params);
export const openTeaching = opener("NewBtnLearnPage");
