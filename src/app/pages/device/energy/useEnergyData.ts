import { useState } from "react";
import type { Fields } from "#app/base/records";
import { getPowerData } from "#app/communication/requests/FetchByAccount";
import type { ReplyOf } from "#app/communication/rest/endpoint";
import { type PageRequest, useRequest } from "#app/widgets/hooks/useRequest";
import { type PeriodKind, periodOf } from "./periodOf";

type PowerData = ReplyOf<typeof getPowerData>;

interface EnergyData {
  kind: PeriodKind;
  date?: string;
  /** A new array for each reply. */
  labels: readonly string[];
  entries: PowerData["electricityList"];
  axis: string;
}

const NONE: EnergyData = { kind: "day", labels: [], entries: [], axis: "时" };

/** Loads the energy use of a device. The last data stays until the next reply, also after an error. */
export function useEnergyData(waiting: Pick<PageRequest, "title" | "delay">) {
  const [data, setData] = useState(NONE);
  const { sendRequest, loadingOverlay } = useRequest();

  /** `overrides` replaces fields of the period. */
  const load = (kind: PeriodKind, date: string, overrides: Fields) => {
    const { labelOf, axis, ...period } = periodOf(kind, date);
    sendRequest<PowerData>({
      ...waiting,
      isRead: true,
      send: (ok, fail) => getPowerData({ ...period, ...overrides }, ok, fail),
      done({ electricityList }) {
        const labels = electricityList.map((entry) => labelOf(entry.date));
        setData({ kind, date, labels, entries: electricityList, axis });
      },
    });
  };
  return { data, load, loadingOverlay };
}
