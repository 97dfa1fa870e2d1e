/*
 * Measures the chosen figures on the current build and, if a folder is given, on an earlier one,
 * and prints medians next to their aims. The candidates are opened first and stay open throughout.
 * The figures run at full speed, then those not marked `once` run again while the renderer
 * processes are slowed down. Titles that miss an aim collect in `missed` for the last line.
 */
import { existsSync } from "node:fs";
import { Candidate } from "./Candidate";
import { type Figure, figures } from "./figures";

const median = (values: number[]): number => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

/** Arguments: the folder of an earlier build's page to compare with, and a part of the names to measure. */
const args = process.argv.slice(2);
/**
 * The order is free: the first argument that exists as a path is the folder, another one the name
 * part.
 */
const earlier = args.find((arg) => existsSync(arg));
const namePart = args.find((arg) => arg !== earlier) ?? "";

const candidates: Candidate[] = [];
// The current build comes first, so `show` takes its median as `value`, and `before` stays
// undefined without an earlier build.
for (const build of ["dist/page", ...(earlier ? [earlier] : [])]) {
  const candidate = new Candidate();
  candidates.push(candidate);
  await candidate.open(build);
}

const missed: string[] = [];

/** Measures all candidates alternately, so that other load on the machine affects them equally. */
async function measureAll({ turns, measure }: Figure): Promise<number[]> {
  const values: number[][] = candidates.map(() => []);
  for (let turn = 0; turn < turns; turn++) {
    const order = [...candidates.keys()];
    // The first measurement may affect the next one, so alternate the order.
    if (turn % 2 === 1) order.reverse();
    // One call may return many values: 3 turns of 20 give 60, and the median is the sorted value
    // at index 30.
    for (const index of order) values[index].push(...(await measure(candidates[index])));
  }
  return values.map(median);
}

async function show(figure: Figure, slowed: boolean): Promise<void> {
  const { name, unit, aims, once } = figure;
  const [value, before] = await measureAll(figure);
  const text = (number: number) => `${number.toFixed(number < 100 ? 1 : 0)} ${unit}`.trim();
  const title = once ? name : `${name}, ${slowed ? "slowed 4 times" : "full speed"}`;
  const said = [`${title}: ${text(value)}`];
  const aim = slowed ? aims.slowed : aims.full;
  if (aim !== undefined) {
    const isMissed = aims.atLeast ? value < aim : value > aim;
    said.push(`to reach: ${text(aim)}${isMissed ? ", MISSED" : ""}`);
    if (isMissed) missed.push(title);
  }
  if (before !== undefined) said.push(`${(value / before).toFixed(2)} of the earlier ${text(before)}`);
  console.log(said.join("; "));
}

try {
  const chosen = figures.filter(({ name }) => name.includes(namePart));
  for (const figure of chosen) await show(figure, false);
  const ends = await Promise.all(candidates.map((candidate) => candidate.slowDown()));
  for (const figure of chosen) if (!figure.once) await show(figure, true);
  await Promise.all(ends.map((end) => end()));
  console.log(missed.length > 0 ? `Missed: ${missed.join("; ")}` : "All aims reached.");
} finally {
  for (const { home } of candidates) await home.close();
}
