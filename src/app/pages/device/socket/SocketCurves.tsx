import { useState } from "react";
import type { DeviceRecord } from "#app/base/records";
import { SocketPowerCurveView } from "./SocketPowerCurveView";
import { PERIODS, type PeriodCode } from "./timeRange";

const CODES: readonly PeriodCode[] = [1, 2, 3];

/**
 * Energy use of a socket by hour, day and month. All three are loaded immediately, so that a tab has its curve when it
 * is opened.
 */
export function SocketCurves({ record }: { record: Pick<DeviceRecord, "deviceKey"> }) {
  const [shown, show] = useState<PeriodCode>(1);
  return (
    <div className="curves">
      <div className="subtabs" role="tablist">
        {CODES.map((code) => (
          <button type="button" role="tab" key={code} aria-selected={code === shown} onClick={() => show(code)}>
            {PERIODS[code].name.trim()}
          </button>
        ))}
      </div>
      {CODES.map((code) => (
        <SocketPowerCurveView key={code} typeCode={code} rowData={record} isShown={code === shown} />
      ))}
    </div>
  );
}
