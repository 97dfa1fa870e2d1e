import type { AttachInfo, CurtainBlock, Motor, SceneBlock } from "#app/base/attachInfo";
import type { Fields, HomeRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { stateOf } from "#app/model/stateInfo";
import { appText, textInContext } from "#app/translation/appText";
import { selectAction } from "../actions";
import { commandTarget } from "../commandTarget";
import { createSpeechBlock } from "../createSpeechBlock";
import { CURTAIN_KINDS, type CurtainKind, curtainKind, curtainPictures, DOUBLE_CURTAIN } from "../curtainKinds";
import {
  motorOfTrack,
  type Operation,
  oneMotor,
  openingCommand,
  openingOf,
  operationAt,
  operationCommand,
  operationOf,
} from "../curtainMotors";
import { type DeviceKindDescription, describe } from "../describe";
import { type ControlType, controlTypes } from "../panels/controlTypes";
import { panelKeyBinding } from "../panels/panelKeyBinding";

type Words = Record<Operation, string>;
const WORDS: Words = { on: "开", off: "关", stop: "暂停" };

/** Translates a curtain's state and its commands separately, because in some languages the words differ. */
const stateText = (word: string): string => textInContext("curtain state", word);
const commandText = (word: string): string => textInContext("curtain", word);

/** Defaults for all curtains. `operation` returns from the state whether the curtain is open, closed or in between. */
const curtain = (
  { on, off, stop }: CurtainKind,
  operation: (state: Fields) => Operation,
  own: DeviceKindDescription,
): AttachInfo =>
  describe({
    picture: on,
    iconStateOff: off,
    iconStateStop: stop,
    group: "curtain",
    isShowHomePage: true,
    isSupportReplace: true,
    onOffState: (state) => operation(state) !== "off",
    iconOverride: (state) => (operation(state) === "stop" ? "stop" : undefined),
    icon(state) {
      return { on: this.iconStateOn, off: this.iconStateOff, stop: this.iconStateStop }[operation(state)];
    },
    ...own,
  });

/** Returns the kind of curtain that a panel's button shows. */
const keyKind = (record: HomeRecord): number => Number.parseInt(stateOf(record).function["rollingCurtain"], 10) || 1;

const kindKey = (buttonType: number) => panelKeyBinding(buttonType, { icon: keyKind, subtype: keyKind });

/** How panels control a curtain: `buttonType` is the number of its family. */
const onPanels = (buttonType: number, touchControl = kindKey(buttonType)): DeviceKindDescription => ({
  isSupportTouchControlSwitch: true,
  sixKeyTouchSupport: "curtains",
  touchControl,
  LCD: { screenType: (version) => version && { new: 5, old: 3 }[version] },
  multifunctionPanel: { screenType: "窗帘", buttonType },
});

/** A curtain that reports only its last operation, not its position. `type` is the code of its actions on panels. */
const operationCurtain = (
  kind: number,
  motor: Motor,
  type: ControlType,
  own: DeviceKindDescription,
  words = WORDS,
): AttachInfo => {
  const operation = (state: Fields) => operationOf(state[motor.field]);
  const rows = (["on", "off", "stop"] as const).map(
    (row) => [commandText(words[row]), { [motor.field]: row }] as const,
  );
  const scene = selectAction(rows, { type, ...motor.more }, 2);
  return curtain(curtainKind(kind), operation, {
    component: "SingleCurtainPage",
    curtain: { motors: [motor] },
    switchStateString: (state) => stateText(words[operation(state)]),
    scene: {
      ...scene,
      // The action may be from before the kind was changed, and contain an opening percent.
      actionObject: ({ curtain_percent, ...action }) =>
        scene.actionObject!({ [motor.field]: operationAt(openingOf(curtain_percent)), ...action }),
    },
    speech: createSpeechBlock((isOn) => operationCommand(motor, isOn ? "on" : "off")),
    ...own,
  });
};

const first = motorOfTrack(1);
const second = motorOfTrack(2);

const trackCurtain = (kind: number, own: DeviceKindDescription, words?: Words): AttachInfo =>
  operationCurtain(
    kind,
    first,
    controlTypes.curtain,
    { functions: { type: 3, ...operationCommand(first, "off") }, ...own },
    words,
  );

export const singleTrackCurtainObj = trackCurtain(2, { ...onPanels(4), getDeviceIcon: curtainPictures });
export const pushWinObj = trackCurtain(3, { ...onPanels(4), sixKeyTouchSupport: undefined });
/** Its cards and actions have the label "down" for what is "up" in its control view. */
export const hangerObj = trackCurtain(
  4,
  { ...onPanels(4), sixKeyTouchSupport: undefined },
  { ...WORDS, on: "下降", off: "上升" },
);

const DOOR = 9;

/** Also a sensor for security zones: the user selects which state triggers the alarm. */
export const doorObj = trackCurtain(DOOR, {
  group: "other",
  curtain: { motors: [first], kind: DOOR },
  isCountDevice: true,
  defence: {
    supportSensor: true,
    sensorJsonDefault: () => ({}),
    inputs: {
      labels: [appText("门开"), appText("门关")],
      condition: (row) => ({ [first.field]: row === 0 ? "on" : "off" }),
      noneText: appText("请选择一种状态"),
    },
    sensorObject(conditions) {
      const [state, other] = [conditions].flat().map((entry) => entry[first.field]);
      if (other || !state) return { message: appText("门开或门关") };
      return { message: appText(state === "off" ? "门关" : "门开") };
    },
  },
});

/**
 * For dry contacts, and for motors that support an opening percent only if they move a roller shutter, but that move
 * another kind of curtain.
 */
export const specialpencloseCurtainObj = operationCurtain(2, oneMotor, controlTypes.dooyaCurtain, {
  ...onPanels(5),
  functions: operationCommand(oneMotor, "on"),
  getDeviceIcon: curtainPictures,
  touchControl: {
    getDeviceInfo(record) {
      const gateway = AppData.gatewayMap.get(commandTarget(record).gatewayKey);
      return kindKey(gateway?.attachInfo?.fourInch ? 5 : 4).getDeviceInfo(record);
    },
  },
});

const bothTracks = (operation: Operation): Fields => ({
  ...operationCommand(first, operation),
  ...operationCommand(second, operation),
});
const tracksOf = (state: Fields) =>
  [first, second].map(({ field }) => operationOf(state[field])) as [Operation, Operation];

export const doubleCurtainObj = curtain(
  DOUBLE_CURTAIN,
  (state) => (tracksOf(state).every((operation) => operation === "off") ? "off" : "on"),
  {
    ...onPanels(10),
    component: "DoubleTrackCurtain",
    curtain: { motors: [first, second] },
    functions: bothTracks("on"),
    getDeviceIcon: curtainPictures,
    switchStateString: (state) =>
      tracksOf(state)
        .map((operation) => stateText(WORDS[operation]))
        .join("|"),
    scene: {
      supportCommon: true,
      showSwitch: true,
      showAlert: true,
      actionComponent: "SceneDoubleTrackCurtain",
      jsonDefault: () => ({ type: controlTypes.curtain, ...bothTracks("on") }),
      jsonAccordState: (state, current = { type: controlTypes.curtain }) => Object.assign(current, bothTracks(state)),
      actionObject(action) {
        const [one, two] = tracksOf(action);
        const text = one === two ? WORDS[one] : `1路${WORDS[one]} 2路${WORDS[two]}`;
        return { message: commandText(text), selectedIndex: one === two ? ["on", "off"].indexOf(one) : -1 };
      },
    },
    speech: createSpeechBlock((isOn) => bothTracks(isOn ? "on" : "off")),
    LCD: { screenType: () => 3 },
  },
);

const openingAction: Partial<SceneBlock> = {
  supportCommon: true,
  showSwitch: true,
  showAlert: true,
  actionComponent: "SceneDooyaCurtain",
  jsonDefault: () => ({ type: controlTypes.dooyaCurtain, curtain_percent: 100 }),
  jsonAccordState(state, current = { type: controlTypes.dooyaCurtain }) {
    delete current["curtain_operation"];
    return Object.assign(current, { curtain_percent: state === "on" ? 100 : 0 });
  },
  actionObject({ curtain_operation, ...action }) {
    if (curtain_operation === "stop") return { message: commandText(WORDS.stop), selectedIndex: -1 };
    // The action may be from before the kind was changed, and contain an operation.
    const { curtain_percent = { on: 100, off: 0 }[String(curtain_operation)] } = action;
    const message = curtain_percent === undefined ? "" : `${appText("开度: ")}${curtain_percent}%`;
    return openingOf(curtain_percent) === 0
      ? { message, state: "off", selectedIndex: 1 }
      : { message, state: "on", selectedIndex: 0 };
  },
};

/** A curtain that can be moved to an opening percent, and reports it. */
const openingCurtain = (
  kind: number,
  own: DeviceKindDescription,
  { opening = (state: Fields) => openingOf(state["curtain_percent"]), isTimed }: Partial<CurtainBlock> = {},
): AttachInfo =>
  curtain(curtainKind(kind), (state) => operationAt(opening(state)), {
    curtain: { motors: [oneMotor], opening, isTimed },
    functions: { curtain_percent: 100, curtain_operation: "on" },
    switchStateString(state) {
      const percent = opening(state);
      const word = stateText(WORDS[operationAt(percent)]);
      return percent === undefined ? word : `${word}|${appText("开度")}${percent}%`;
    },
    scene: openingAction,
    speech: createSpeechBlock((isOn) => openingCommand(isOn ? 100 : 0)),
    ...own,
  });

export const dooyaCurtainObj = openingCurtain(1, {
  ...onPanels(5),
  component: "DooyaCurtain",
  isSupportReplace: false,
  getDeviceIcon: curtainPictures,
});

/** Labels of the actions open, close and stop, for the generic action form. */
const actionArray = Object.values(WORDS).map(commandText);

export const RollingDooyaCurtainObj = openingCurtain(1, {
  ...onPanels(5, panelKeyBinding(5)),
  component: "RollingDooyaCurtain",
  scene: { ...openingAction, actionArray },
});

/** Its report and its command have different fields for the opening percent. Closed until the first report. */
export const openCloseCurtainObj = openingCurtain(
  2,
  {
    ...onPanels(18, panelKeyBinding(18)),
    component: "OpenCloseCurtain",
    configComponent: "OpenCloseCurtainEdit",
    scene: { ...openingAction, actionArray },
  },
  { opening: ({ current_percent = 0 }) => openingOf(current_percent) },
);

/** Can't be moved until its travel times have been measured in its settings view. */
export const specialCurtainObj = openingCurtain(
  1,
  {
    ...onPanels(5),
    component: "DooyaCurtain",
    configComponent: "SpecialCurtain",
    isShowSaveBtn: true,
    getDeviceIcon: curtainPictures,
  },
  { isTimed: true },
);

/** Returns a descriptor for each kind of curtain: its own if there is one, otherwise the one for all others. */
const byCurtain = (standard: AttachInfo, overrides: Record<number, AttachInfo> = {}): AttachInfo[] =>
  CURTAIN_KINDS.map((_, index) => overrides[index + 1] ?? standard);

export const curtainKinds = {
  singleTrackCurtain: byCurtain(singleTrackCurtainObj, { 3: pushWinObj, 4: hangerObj }),
  dooyaCurtain: byCurtain(specialpencloseCurtainObj, { 1: dooyaCurtainObj }),
  rollingDooyaCurtain: byCurtain(specialpencloseCurtainObj, { 1: RollingDooyaCurtainObj }),
  specialCurtain: byCurtain(specialpencloseCurtainObj, { 1: specialCurtainObj }),
  curtainDryContact: byCurtain(specialpencloseCurtainObj),
  opencloseCurtain: openCloseCurtainObj,
  doubleTrackCurtian: doubleCurtainObj,
  largedoor: doorObj,
};
