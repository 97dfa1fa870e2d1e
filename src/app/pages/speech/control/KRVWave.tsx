/** Heights of the bars (px). */
const BARS = [
  6, 12, 17, 12, 14, 27, 25, 7, 29, 37, 20, 22, 42, 34, 7, 37, 43, 21, 23, 41, 31, 8, 30, 32, 15, 16, 24, 17, 7, 12, 10,
];

/** Bars that move while the phone is listening. */
export const KRVWave = ({ isLive }: { isLive: boolean }) => (
  <span className={isLive ? "level live" : "level"}>
    {BARS.map((height, index) => (
      <i key={index} style={{ height, animationDelay: `${(index % 7) * -190}ms` }} />
    ))}
  </span>
);
