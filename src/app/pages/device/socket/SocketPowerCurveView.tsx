import { useRef, useState } from "react";
import type { DeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { getPowerData } from "#app/communication/requests/FetchByAccount";
import { failureText } from "#app/communication/rest/failureText";
import { appText } from "#app/translation/appText";
import { CurveChart } from "#app/widgets/charts/CurveChart";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { TimeRangePicker } from "./TimeRangePicker";
import { defaultRange, PERIODS, type PeriodCode, rangeError, type TimeRange } from "./timeRange";

const ENERGY = { label: appText("用电量"), unit: "kW·h" };
const UNIT = appText("（") + ENERGY.unit + appText("）");

interface SocketPowerCurveViewProps {
  typeCode: PeriodCode;
  rowData: Pick<DeviceRecord, "deviceKey">;
  isShown: boolean;
}

/** Energy use of a socket by hour, day or month. */
export function SocketPowerCurveView({ typeCode, rowData: { deviceKey }, isShown }: SocketPowerCurveViewProps) {
  const period = PERIODS[typeCode];
  const [[startTime, endTime]] = useState(() => defaultRange(period));
  const [curve, setCurve] = useState<{ labels: string[]; values: (number | string | undefined)[] }>();
  const [isAsking, setAsking] = useState(true);
  /** Only the reply to the last request is used, and none after the view has closed. */
  const latestRequest = useRef<TimeRange>(undefined);
  // Rendered when it is shown for the first time, and then kept.
  const wasShown = useRef(false);
  wasShown.current ||= isShown;

  const load = (range: TimeRange) => {
    latestRequest.current = range;
    setAsking(true);
    const answer = (act: () => void) => {
      if (latestRequest.current !== range) return;
      setAsking(false);
      act();
    };
    const [startTime, endTime] = range.map((time) => `${time}:00`);
    getPowerData(
      { deviceKey, flag: typeCode + 1, startTime, endTime },
      ({ electricityList }) =>
        answer(() => {
          setCurve({
            labels: electricityList.map(({ date }) => String(date)),
            values: electricityList.map(({ electricity }) => electricity ?? undefined),
          });
        }),
      (failure) => answer(() => toastShow(failureText(failure))),
    );
  };
  useOnMount(() => {
    load([startTime, endTime]);
    return () => {
      latestRequest.current = undefined;
    };
  });

  const confirm = (...range: TimeRange) => {
    const error = rangeError(period, range);
    if (error) toastShow(error);
    else load(range);
  };
  return (
    <div role="tabpanel" aria-label={period.name.trim()} hidden={!isShown}>
      {isAsking && <span className="turn" />}
      {curve && wasShown.current && (
        <>
          <TimeRangePicker {...{ typeCode, startTime, endTime }} data={ENERGY} onConfirmClick={confirm} />
          <div className="curve">
            <CurveChart name={ENERGY.label} unit={ENERGY.unit} {...curve} />
            <p>{period.note + ENERGY.label + UNIT}</p>
          </div>
        </>
      )}
    </div>
  );
}
