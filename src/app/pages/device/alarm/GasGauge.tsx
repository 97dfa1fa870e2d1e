import type { CSSProperties } from "react";
import type { DeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { isOffline } from "#app/model/isOffline";
import { markPending } from "#app/model/pendingCommands";
import { appText } from "#app/translation/appText";
import { PendingSpinner } from "#app/widgets/controls/PendingSpinner";
import { sendDeviceCommand } from "#app/widgets/controls/sendDeviceCommand";
import { useHoldToConfirm } from "./useHoldToConfirm";

/** Colors of the round background, the back wave, the front wave, and the text on them. */
export type GaugeColors = readonly [disc: string, back: string, front: string, text: string];

/**
 * SVG path of a wave that repeats every 360 points. It is wide enough to scroll, and reaches below the round
 * background.
 */
const WAVE = `M0 300L${Array.from({ length: 145 }, (_, index) => {
  const x = index * 5;
  return `${x} ${(10 * Math.sin((x * Math.PI) / 180)).toFixed(2)}`;
}).join("L")}V300Z`;

const Wave = ({ className }: { className: string }) => (
  <span className={`wave ${className}`}>
    <svg aria-hidden>
      <path d={WAVE} />
    </svg>
  </span>
);

const HOLD_TIME_MS = 4000;
const CHECK = "长按自检";

interface GasGaugeProps {
  record: DeviceRecord;
  /** Gas in the air (ppm). */
  density: string;
  colours: GaugeColors;
  ring: string;
  isAlarm: boolean;
  /** Why the sensor can't start a self-test now. */
  selfTestError: string | undefined;
  /** The other page is visible: pauses the waves. */
  isHidden: boolean;
}

/**
 * Shows whether there is gas. The water level doesn't depend on the amount. A long press starts the sensor's self-test.
 */
export function GasGauge({ record, density, colours, ring, isAlarm, selfTestError, isHidden }: GasGaugeProps) {
  const start = () => {
    if (selfTestError) toastShow(appText(selfTestError));
    return !selfTestError;
  };
  const check = () => sendDeviceCommand(record, { sensor_check: "start" }, markPending(record, CHECK));
  const { held, handlers } = useHoldToConfirm(HOLD_TIME_MS, start, check);
  const [disc, back, front, text] = colours;
  const style = {
    "--disc": disc,
    "--back": back,
    "--front": front,
    "--ring": ring,
    "--held": held,
    "--ink": text,
  } as CSSProperties;
  const isEmpty = Number(density) === 0;
  const classes = isAlarm ? "gauge alarmed" : isOffline(record) ? "gauge gone" : "gauge";
  return (
    <button
      type="button"
      className={classes}
      style={style}
      aria-label={`${density}ppm${appText("，")}${appText(CHECK)}`}
      {...handlers}
    >
      <span className={isHidden || isEmpty ? "water still" : "water"}>
        <span className={isEmpty ? "level" : "level high"}>
          <Wave className="back" />
          <Wave className="front" />
        </span>
      </span>
      <svg className={held > 0 ? "ring held" : "ring"} aria-hidden>
        <circle />
        {held > 0 && <circle className="arc" pathLength={1} />}
      </svg>
      <span>ppm</span>
      <b>{density}</b>
      <span>{appText(CHECK)}</span>
      <PendingSpinner record={record} button={CHECK} />
    </button>
  );
}
