import type { EChartsCoreOption, EChartsType } from "echarts/core";
import { useEffect, useRef } from "react";
import "./Chart.css";

interface ChartProps {
  /** Says what it shows, for who can't see it. */
  label: string;
  /** A new one draws anew; the same object is left alone. */
  option: EChartsCoreOption;
  /** Lower part of the page's height, or points. */
  height: string | number;
}

/** No chart moves for who wants no movement. */
const isCalm = (): boolean => matchMedia("(prefers-reduced-motion: reduce)").matches;

/** Draws what an option of echarts says. The library comes with the first chart. */
export function Chart({ label, option, height }: ChartProps) {
  const box = useRef<HTMLDivElement>(null);
  const chart = useRef<EChartsType>(undefined);
  const newest = useRef(option);
  newest.current = option;

  useEffect(() => {
    let isOpen = true;
    const draw = async () => {
      const { init } = await import("./echarts");
      if (!isOpen) return;
      chart.current = init(box.current!, undefined, { renderer: "svg" });
      chart.current.setOption({ ...newest.current, ...(isCalm() && { animation: false }) });
    };
    // Without the library's code there is no picture, and all else on the page goes on.
    draw().catch(() => {});
    // The phone was turned. Out of sight it has no size, and keeps the one that it had.
    const follow = new ResizeObserver(() => {
      const { clientWidth: width, clientHeight: height } = box.current!;
      const drawn = chart.current;
      if (drawn && width && (width !== drawn.getWidth() || height !== drawn.getHeight())) drawn.resize();
    });
    follow.observe(box.current!);
    return () => {
      isOpen = false;
      follow.disconnect();
      chart.current?.dispose();
    };
  }, []);
  useEffect(() => {
    chart.current?.setOption({ ...option, ...(isCalm() && { animation: false }) }, true);
  }, [option]);

  return <div className="chart" ref={box} role="img" aria-label={label} style={{ height }} />;
}
