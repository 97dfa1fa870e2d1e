import { hasValue } from "#app/base/hasValue";
import type { RecordOf } from "#app/catalogue/deviceTypes";
import { stateOf } from "#app/model/stateInfo";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { ClimatePanel } from "./ClimatePanel";
import { modeButton, powerButton } from "./roundButtons";

const MACHINE: Record<string, string> = { 1: "初始化中", 2: "开机状态", 3: "正在自洁", 4: "关机状态" };

const CLEANING: Record<string, string> = {
  2: "自洁停止",
  3: "自洁运行中",
  4: "自洁运行中",
  5: "自洁运行中",
  7: "自洁准备好",
  8: "自洁故障",
};

/** `auto_clean_state` after a cleaning that failed. */
const STUCK = 8;

const isCleaning = (state: unknown): boolean => [3, 4, 5, STUCK].includes(Number(state));

/** Commands use the opposite of the reported values: here 0 is automatic. */
const RUN_MODES = [
  { title: "自动", value: 0 },
  { title: "手动", value: 1 },
];

const VOLUMES = [0, 1, 2, 3, 4, 5].map((value) => ({ title: `${value}档`, value }));

/** Control view of a fresh-air unit with heating and self-cleaning. */
export function SonicleanNewWindController({ data }: ControlViewProps<RecordOf<"sinocleanNewWindController">>) {
  const { power_on, heat_state, run_mode_state, wind_size_state, machine_state, auto_clean_state } =
    stateOf(data).function;
  const runMode = Number(run_mode_state) === 0 ? "手动" : "自动";
  const hasVolume = hasValue(wind_size_state);
  return (
    <ClimatePanel
      record={data}
      readings={{
        small: [
          { name: appText("加热"), value: appText(Number(heat_state) === 1 ? "开启" : "关闭") },
          { name: appText("模式"), value: appText(runMode) },
          { name: appText("风量"), value: hasVolume ? `${wind_size_state}${appText("档")}` : "" },
        ],
        large: [
          { name: appText("设备状态"), value: appText(MACHINE[machine_state] ?? "正在初始化") },
          {
            name: appText("自洁状态"),
            value: appText(CLEANING[auto_clean_state] ?? "自洁准备好"),
            isBad: Number(auto_clean_state) === STUCK,
          },
        ],
      }}
      buttons={[
        [
          {
            label: appText("自洁"),
            picture: "air_clean",
            command: () => ({ auto_clean: !isCleaning(auto_clean_state) }),
          },
          {
            label: appText("风量"),
            picture: "air_windspeed",
            choiceSheet: {
              title: "选择风量",
              choices: VOLUMES,
              current: `${wind_size_state}档`,
              command: (wind_size: number) => ({ power_on: true, wind_size }),
            },
          },
        ],
        [
          modeButton({
            choices: RUN_MODES,
            current: runMode,
            command: (run_mode: number) => ({ power_on: true, run_mode }),
          }),
          powerButton(() => ({ power_on: !power_on })),
        ],
      ]}
    />
  );
}
