import garden from "../../../scripts/films/garden.svg?raw";
import gate from "../../../scripts/films/gate.svg?raw";
import room from "../../../scripts/films/room.svg?raw";

const views: Record<string, string> = { garden, gate, room };

/** By night a camera sees no colours. */
const isNight = (time: string): boolean => {
  const hour = Number(time.slice(11, 13));
  return hour < 6 || hour >= 21;
};

/** What a camera sees at a time ("2027-01-04 07:29:55"), as a film is called. */
export const viewAt = (film: string, time: string): string => (isNight(time) ? `${film}Night` : film);

/**
 * The address of what a camera saw at a time. The picture lies in the address, so phones of the
 * home's network, which reach no other door of this machine, see it too.
 */
export function pictureOf(film: string, time: string): string {
  const shade = isNight(time) ? "filter:grayscale(1) brightness(.7)" : "";
  const svg = views[film].replace("<svg", `<svg width="640" height="360" style="${shade}"`);
  return `data:image/svg+xml;base64,${Buffer.from(svg).toString("base64")}`;
}
