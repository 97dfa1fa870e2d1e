import { useState } from "react";
import type { DeviceRecord } from "../../../base/records";
import { meterReading } from "../../../catalogue/meterReading";
import { controlPower } from "../../../communication/requests/FetchByAccount";
import { appText } from "../../../translation/appText";
import { useDragFreeze } from "../../../widgets/hooks/useDragFreeze";
import { useRequest } from "../../../widgets/hooks/useRequest";
import { SwitchQuestion } from "./SwitchQuestion";

/**
 * The switch of a meter, which the cloud turns. It moves with the finger, and goes back if that is taken back or fails. What was
 * asked about is what is sent, whatever the meter has reported meanwhile.
 */
export function useMeterSwitch(record: DeviceRecord) {
  const reading = meterReading(record);
  const { finger, drag, release, drop } = useDragFreeze<boolean, DeviceRecord>(record, reading);
  const [wish, setWish] = useState<boolean>();
  const { ask, cover } = useRequest();
  const isOn = finger ?? (reading ? Boolean(reading["switch_ch1"]) : true);

  const turn = (next: boolean) => {
    setWish(undefined);
    const order = { deviceKey: record.deviceKey, serverCommand: "write_switch", switch_ch1: next };
    ask({
      // Only a plain no to the question for an error means that it has switched.
      send: (ok, fail) =>
        controlPower(order, (reply) => (reply["isError"] === false ? ok(reply) : fail(appText("失败，请重试"))), fail),
      done: () => release(next),
      failed: () => drop(next),
    });
  };
  const flip = () => {
    drag(!isOn);
    setWish(!isOn);
  };
  const leave = () => {
    drop(wish!);
    setWish(undefined);
  };
  const layers = (
    <>
      <SwitchQuestion wish={wish} yes={turn} no={leave} />
      {cover}
    </>
  );
  return { isOn, flip, layers };
}
