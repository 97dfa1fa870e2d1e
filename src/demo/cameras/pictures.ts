import garden from "../../../scripts/films/garden.svg?raw";
import gate from "../../../scripts/films/gate.svg?raw";
import room from "../../../scripts/films/room.svg?raw";

const views: Record<string, string> = { garden, gate, room };

/** Camera images are gray at night. */
const isNight = (time: string): boolean => {
  const hour = Number(time.slice(11, 13));
  return hour < 6 || hour >= 21;
};

/** Returns the name of the film that a camera shows at a time ("2027-01-04 07:29:55"). */
export const filmNameAt = (film: string, time: string): string => (isNight(time) ? `${film}Night` : film);

/**
 * Returns the URL of a camera's image at a time. The URL contains the image, because phones in the home network can
 * reach only the app on this machine.
 */
export function cameraImageUrl(film: string, time: string): string {
  const shade = isNight(time) ? "filter:grayscale(1) brightness(.7)" : "";
  const svg = views[film].replace("<svg", `<svg width="640" height="360" style="${shade}"`);
  return `data:image/svg+xml;base64,${Buffer.from(svg).toString("base64")}`;
}
