import { Fragment, type ReactNode, useState } from "react";
import { today } from "#app/base/formatDate";
import { appText, textInContext } from "#app/translation/appText";
import { Charts } from "#app/widgets/charts/Charts";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { CalendarOfDayView } from "#app/widgets/inputs/CalendarOfDayView";
import { CalendarOfMonthView } from "#app/widgets/inputs/CalendarOfMonthView";
import { CalendarOfYearView } from "#app/widgets/inputs/CalendarOfYearView";
import { METER_VALUES } from "./measured";
import { dateOfKind, type PeriodKind } from "./periodOf";
import { useEnergyData } from "./useEnergyData";

const PERIODS = {
  day: { title: "日", Calendar: CalendarOfDayView },
  month: { title: "月", Calendar: CalendarOfMonthView },
  year: { title: "年", Calendar: CalendarOfYearView },
};
const KINDS = Object.keys(PERIODS) as PeriodKind[];

/** Name of each type of chart, with the title of the loading overlay and the delay of the request (ms). */
const CHARTS = {
  bar: { name: "耗电量", title: "正在加载", wait: 0 },
  line: { name: "用电量", title: "请稍后", wait: 500 },
};

interface EnergyHistoryProps {
  /** Key of the device, or number of the meter. */
  deviceKey: string;
  /** Type of the chart. Only line charts have their name as a heading. */
  type: keyof typeof CHARTS;
  /** Shows a day by the minute, with all measured values. */
  isByMinute?: boolean;
  /** Shown next to the button that loads another period. */
  children?: ReactNode;
}

/** Energy use of a device in a day, a month or a year. Another period is loaded when the user taps 查询. */
export function EnergyHistory({ deviceKey, type, isByMinute = false, children }: EnergyHistoryProps) {
  const [kind, setKind] = useState<PeriodKind>("day");
  const [date, setDate] = useState(today);
  const [isPicking, setPicking] = useState(false);
  const { name, title, wait } = CHARTS[type];
  const { data, load, loadingOverlay } = useEnergyData({ title: appText(title), delay: wait });

  const query = () => {
    setPicking(false);
    load(kind, date, { deviceKey, ...(isByMinute && kind === "day" && { flag: 1 }) });
  };
  useOnMount(query);

  const choose = (next: PeriodKind) => {
    setPicking(false);
    if (next === kind) return;
    setKind(next);
    setDate(dateOfKind(next, date));
  };
  const pick = (chosen: string) => {
    setDate(chosen);
    setPicking(false);
  };
  const isOlder = data.date !== undefined && (data.kind !== kind || data.date !== date);
  const { Calendar } = PERIODS[kind];
  const energy = { key: "electricity", name, unit: "kW·h" } as const;
  const isLine = type === "line";
  const periods = (
    <div className={isLine ? "subtabs" : "periods"} role="group">
      {KINDS.map((each) => (
        <button
          type="button"
          key={each}
          className={each === kind ? "sel" : undefined}
          aria-pressed={each === kind}
          onClick={() => choose(each)}
        >
          {textInContext("period", PERIODS[each].title)}
        </button>
      ))}
    </div>
  );
  return (
    <>
      {isLine && periods}
      <div className="query">
        {!isLine && periods}
        <button type="button" className="date hit" onClick={() => setPicking(!isPicking)}>
          {date}
        </button>
        <button type="button" className={isOlder ? "ask hit due" : "ask hit"} onClick={query}>
          {appText("查询")}
        </button>
        {children}
      </div>
      {[energy, ...(isByMinute && data.kind === "day" ? METER_VALUES : [])].map(({ key, name, unit }) => (
        <Fragment key={key}>
          {isLine && <h3>{appText(name)}</h3>}
          <Charts
            chartDataArray={[data.entries.map((entry) => Number(entry[key] ?? Number.NaN))]}
            chartNameArray={[appText(name)]}
            chartTypeArray={[type]}
            xAxisDataArray={data.labels}
            xAxisName={textInContext("period", data.axis)}
            yAxis={[{ name: unit }]}
          />
        </Fragment>
      ))}
      {isPicking && <Calendar date={date} onPick={pick} onClose={() => setPicking(false)} />}
      {loadingOverlay}
    </>
  );
}
