import { useRef } from "react";
import { palette } from "#app/look/palette";
import { Chart } from "./Chart";
import { CHART_DEFAULTS, CHART_LINE, GRAY_TEXT, TOOLTIP } from "./chartStyle";

interface ChartsProps {
  /** The values of each series. The next arrays contain the names, types and colors of the series. */
  chartDataArray: readonly (readonly number[])[];
  chartNameArray: readonly string[];
  chartTypeArray: readonly ("bar" | "line")[];
  chartColorArray?: readonly string[];
  /** The chart is only rendered again if this is a new array. */
  xAxisDataArray: readonly string[];
  xAxisName: string;
  /** The names of the value axes. The third series uses the second axis. */
  yAxis: readonly { name: string }[];
}

const seriesOf = (type: "bar" | "line", labels: number) =>
  type === "bar"
    ? { barWidth: "60%", barMaxWidth: 16, barMinHeight: 1, itemStyle: { borderRadius: [3, 3, 0, 0] } }
    : {
        symbol: "circle",
        symbolSize: 6,
        showSymbol: labels <= 12,
        lineStyle: { width: 2 },
        areaStyle: { opacity: 0.12 },
      };

function optionOf({
  chartDataArray,
  chartNameArray,
  chartTypeArray,
  chartColorArray = [palette.main],
  xAxisDataArray: labels,
  xAxisName,
  yAxis,
}: ChartsProps) {
  const axisPointer = chartTypeArray.includes("bar")
    ? { type: "shadow", shadowStyle: { color: `${palette.main}24` } }
    : { type: "line", lineStyle: { color: palette.main, type: "solid" } };
  return {
    ...CHART_DEFAULTS,
    color: [...chartColorArray],
    grid: { left: 40, top: 30, right: 60, bottom: 30 },
    tooltip: { ...TOOLTIP, axisPointer },
    xAxis: {
      type: "category",
      boundaryGap: true,
      name: xAxisName,
      nameTextStyle: GRAY_TEXT,
      nameGap: 8,
      data: [...labels],
      axisTick: { show: false },
      axisLine: CHART_LINE,
      // Shows every second label if there are more than 12, fewer if these overlap. A month fits on a narrow phone.
      axisLabel: { ...GRAY_TEXT, interval: labels.length > 12 ? 1 : 0, hideOverlap: true, textMargin: [0, 1] },
    },
    yAxis: yAxis.map(({ name }) => ({
      type: "value",
      name,
      nameTextStyle: GRAY_TEXT,
      nameGap: 12,
      splitNumber: 3,
      axisLabel: GRAY_TEXT,
      splitLine: CHART_LINE,
    })),
    series: chartDataArray.map((data, index) => ({
      name: chartNameArray[index],
      type: chartTypeArray[index],
      data: [...data],
      emphasis: { disabled: true },
      ...seriesOf(chartTypeArray[index]!, labels.length),
      ...(index === 2 && { yAxisIndex: 1 }),
    })),
  };
}

/** Values by hour, day or month, as bars or lines. */
export function Charts(props: ChartsProps) {
  const { chartNameArray, xAxisDataArray } = props;
  const rendered = useRef<{ labels: readonly string[]; option: ReturnType<typeof optionOf> }>(undefined);
  if (rendered.current?.labels !== xAxisDataArray)
    rendered.current = { labels: xAxisDataArray, option: optionOf(props) };
  return (
    <Chart
      label={chartNameArray.join(" ")}
      option={rendered.current.option}
      height="max(150px, calc(var(--h) * 0.24))"
    />
  );
}
