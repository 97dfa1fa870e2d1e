import type { EChartsCoreOption, EChartsType } from "echarts/core";
import { useEffect, useRef } from "react";
import "./Chart.css";

interface ChartProps {
  /** Label for screen readers. */
  label: string;
  /** Options of ECharts. The chart is only rendered again if this is a new object. */
  option: EChartsCoreOption;
  /** In pixels, or any CSS height. */
  height: string | number;
}

/** Whether the user prefers reduced motion. Charts aren't animated then. */
const isCalm = (): boolean => matchMedia("(prefers-reduced-motion: reduce)").matches;

/** Renders a chart with ECharts. The library is loaded with the first chart. */
export function Chart({ label, option, height }: ChartProps) {
  const box = useRef<HTMLDivElement>(null);
  const chart = useRef<EChartsType>(undefined);
  const latestOption = useRef(option);
  latestOption.current = option;

  useEffect(() => {
    let isOpen = true;
    const render = async () => {
      const { init } = await import("./echarts");
      if (!isOpen) return;
      chart.current = init(box.current!, undefined, { renderer: "svg" });
      chart.current.setOption({ ...latestOption.current, ...(isCalm() && { animation: false }) });
    };
    // If the library can't be loaded, the chart stays empty and the rest of the page works.
    render().catch(() => {});
    // Resizes the chart after the phone was rotated. A hidden chart has no width and keeps its previous size.
    const observer = new ResizeObserver(() => {
      const { clientWidth: width, clientHeight: height } = box.current!;
      const instance = chart.current;
      if (instance && width && (width !== instance.getWidth() || height !== instance.getHeight())) instance.resize();
    });
    observer.observe(box.current!);
    return () => {
      isOpen = false;
      observer.disconnect();
      chart.current?.dispose();
    };
  }, []);
  useEffect(() => {
    chart.current?.setOption({ ...option, ...(isCalm() && { animation: false }) }, true);
  }, [option]);

  return <div className="chart" ref={box} role="img" aria-label={label} style={{ height }} />;
}
