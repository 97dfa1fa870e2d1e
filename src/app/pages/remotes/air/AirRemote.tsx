import { useState } from "react";
import { PowerKey, StateRemote } from "#app/automation/remote/StateRemote";
import { WheelsWithButton } from "#app/automation/remote/WheelsWithButton";
import { toastShow } from "#app/base/toast";
import { CONTROL_POWER_OFF, CONTROL_POWER_ON } from "#app/catalogue/SocketRemoteData";
import { appText } from "#app/translation/appText";
import type { Reading } from "#app/widgets/controls/Readout";
import { RoundKey } from "#app/widgets/controls/RoundKey";
import { BottomSelectedModal, type Choice } from "#app/widgets/dialogs/BottomSelectedModal";
import { usePress } from "#app/widgets/hooks/usePress";
import { numberTexts } from "#app/widgets/inputs/numberTexts";
import {
  type AirKeyPress,
  type AirStatus,
  airKeyCommand,
  FIRST_DEGREE,
  INITIAL_AIR_STATUS,
  isAirOn,
  MODE_COLD,
  MODE_HOT,
  MODE_WET,
  MODE_WIND,
  type RequestedAirStatus,
} from "./airStatus";

type Word = readonly [title: string, picture: string];
type Field = "acMode" | "acWindSpeed" | "acWindDir";

/** Labels and icons for the values of each field. A value that the air conditioner selects automatically has none. */
const WORDS: Record<Field, { name: string; words: Record<number, Word> }> = {
  acMode: {
    name: "模式",
    words: {
      [MODE_COLD]: ["制冷", "icon_mode_cold"],
      [MODE_HOT]: ["制热", "icon_mode_hot"],
      [MODE_WIND]: ["新风", "icon_mode_wind"],
      [MODE_WET]: ["除湿", "icon_mode_wet"],
    },
  },
  acWindSpeed: {
    name: "风速",
    words: { 1: ["弱风", "icon_speed_low"], 2: ["中风", "icon_speed_middle"], 3: ["强风", "icon_speed_high"] },
  },
  acWindDir: { name: "风向", words: { 0: ["摆风", "icon_wind_swing"], 1: ["固定风", "icon_wind_fixed"] } },
};

const SHEETS = { acWindSpeed: "选择风速", acWindDir: "选择风向" };
type Sheet = keyof typeof SHEETS;

const WHEELS = [
  { label: "模式", items: ["制冷", "制热"] },
  { label: "设置温度", items: numberTexts(FIRST_DEGREE, 30), unit: "℃" },
];

const wheelsFor = ({ acMode, acTemp }: AirStatus): string[] => [
  acMode === MODE_HOT ? "制热" : "制冷",
  String(FIRST_DEGREE + (acTemp < 0 ? INITIAL_AIR_STATUS.acTemp : acTemp)),
];

function readingsOf(status: AirStatus): Reading[] {
  const fields = Object.entries(WORDS) as [Field, (typeof WORDS)[Field]][];
  return fields.flatMap(([field, { name, words }]) => {
    const word = words[status[field]];
    return word ? [{ name: appText(name), picture: word[1], value: appText(word[0]) }] : [];
  });
}

const degreesOf = ({ acTemp }: AirStatus): Reading => ({
  name: appText("设置温度"),
  ...(acTemp < 0 ? { value: "N/A" } : { value: FIRST_DEGREE + acTemp, unit: "℃" }),
});

interface RequestChoice extends Choice {
  requested: RequestedAirStatus;
}

const choicesOf = (field: Sheet, status: AirStatus): RequestChoice[] =>
  Object.entries(WORDS[field].words).map(([value, [title]]) => ({
    title,
    isSelected: status[field] === Number(value),
    requested: { [field]: Number(value) },
    ...(!isAirOn(status) && { blocked: "" }),
  }));

interface KeyProps {
  label: string;
  picture: string;
  tap(): void;
  longPress?(): void;
}

const Key = ({ label, picture, tap, longPress }: KeyProps) => (
  <RoundKey label={appText(label)} picture={picture} {...usePress(tap, longPress)} />
);

interface AirRemoteProps {
  status: AirStatus;
  /** Initial position of the wheels. Afterwards only the user changes it. */
  wheels?: AirStatus;
  tap(press: AirKeyPress): void;
  longPress?(press: AirKeyPress): void;
}

/** Remote of an air conditioner. The caller sends the commands. */
export function AirRemote({ status, wheels = INITIAL_AIR_STATUS, tap, longPress }: AirRemoteProps) {
  const [wheelValues, setWheels] = useState(() => wheelsFor(wheels));
  const [sheet, open] = useState<Sheet>();
  const isOn = isAirOn(status);

  const pressKey = (requested: RequestedAirStatus, send: AirRemoteProps["tap"]) => {
    const press = airKeyCommand(status, requested);
    if (press) send(press);
    else toastShow(appText("请先点击开关按键"));
  };
  const handlersFor = (requested: RequestedAirStatus) => ({
    tap: () => pressKey(requested, tap),
    longPress: longPress && (() => pressKey(requested, longPress)),
  });
  const pressOf = ({ tap, longPress }: ReturnType<typeof handlersFor>) => [tap, longPress] as const;
  const choose = (send: AirRemoteProps["tap"]) => (choice: RequestChoice) => {
    open(undefined);
    pressKey(choice.requested, send);
  };
  const power = usePress(...pressOf(handlersFor({ acPower: isOn ? CONTROL_POWER_OFF : CONTROL_POWER_ON })));
  const [mode, degrees] = wheelValues;
  const set = { acMode: mode === "制热" ? MODE_HOT : MODE_COLD, acTemp: Number(degrees) - FIRST_DEGREE };
  const confirm = usePress(...pressOf(handlersFor(set)));
  return (
    <StateRemote isOn={isOn} small={readingsOf(status)} large={[degreesOf(status)]}>
      <div className="rounds">
        <PowerKey isOn={isOn} {...power} />
        <Key label="风速" picture="air_windspeed" tap={() => open("acWindSpeed")} />
      </div>
      <div className="rounds">
        <Key label="除湿" picture="icon_mode_wet" {...handlersFor({ acMode: MODE_WET })} />
        <Key label="新风" picture="icon_mode_wind" {...handlersFor({ acMode: MODE_WIND })} />
        <Key label="风向" picture="icon_wind_swing" tap={() => open("acWindDir")} />
      </div>
      <WheelsWithButton columns={WHEELS} selected={wheelValues} onTurn={setWheels} press={confirm} />
      {sheet && (
        <BottomSelectedModal
          isShow
          title={appText(SHEETS[sheet])}
          dataList={choicesOf(sheet, status)}
          clickAction={choose(tap)}
          holdAction={longPress && choose(longPress)}
          cancelAction={() => open(undefined)}
        />
      )}
    </StateRemote>
  );
}
