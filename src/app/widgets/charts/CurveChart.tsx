import { useMemo } from "react";
import { appText } from "#app/translation/appText";
import { Chart } from "./Chart";
import { CHART_DEFAULTS, CHART_LINE, TOOLTIP } from "./chartStyle";

interface CurveChartProps {
  name: string;
  unit: string;
  /** The curve is only rendered again if this is a new array. */
  labels: readonly string[];
  values: readonly (number | string | undefined)[];
}

const COLOR = "#422e70";

/** A smooth line without numbers on its axes: a tap shows a value. */
export function CurveChart({ name, unit, labels, values }: CurveChartProps) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the values change together with the labels
  const option = useMemo(() => {
    const withoutLabels = { axisLabel: { show: false }, axisTick: { show: false } };
    const formatter = ([{ dataIndex }]: { dataIndex: number }[]) => {
      const value = values[dataIndex];
      // Returns an element, because ECharts would read a string as HTML.
      const box = document.createElement("div");
      const line = document.createElement("br");
      box.append(labels[dataIndex]!, line, name + appText("：") + (value === undefined ? "N/A" : value + unit));
      return box;
    };
    return {
      ...CHART_DEFAULTS,
      color: [COLOR],
      grid: { left: 20, right: 20, top: 20, bottom: 40 },
      tooltip: {
        ...TOOLTIP,
        axisPointer: { type: "line", lineStyle: { color: COLOR, type: "solid" } },
        formatter,
      },
      xAxis: { type: "category", boundaryGap: false, data: [...labels], ...withoutLabels, axisLine: CHART_LINE },
      yAxis: { type: "value", ...withoutLabels, splitLine: { show: false }, axisLine: { show: true, ...CHART_LINE } },
      series: [
        {
          name,
          type: "line",
          data: [...values],
          emphasis: { disabled: true },
          smooth: true,
          symbol: "none",
          lineStyle: { width: 2 },
          areaStyle: {
            color: {
              type: "linear",
              ...{ x: 0, y: 0, x2: 0, y2: 1 },
              colorStops: [
                { offset: 0, color: COLOR },
                { offset: 1, color: "#fff" },
              ],
            },
          },
        },
      ],
    };
  }, [labels]);
  return <Chart label={name} option={option} height={250} />;
}
