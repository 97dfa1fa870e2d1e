import { arrow, blink, box, DARK, EDGE, holes, key, knob, lights, PALE, ring, strokedPath } from "./guideParts";

const lens = (x: number, y: number): string =>
  `${ring(x, y, 19, DARK)}<circle cx="${x - 6}" cy="${y - 6}" r="5" fill="${PALE}"/>`;

/** A camera for the table, with a head that turns. */
const dome = box(66, 120, 60, 22, 9) + ring(96, 90, 38) + lens(96, 84);
/** A camera with a flat front. */
const face = box(74, 128, 44, 14, 7) + box(60, 46, 72, 86, 24) + lens(96, 76);
/** A bullet camera for the wall. */
const bolt = strokedPath("M52 66v58M52 96h24", 7, EDGE) + box(70, 70, 82, 50, 22) + lens(124, 95);

const small = (camera: string, x: number, y: number): string =>
  `<g transform="translate(${x} ${y}) scale(0.75)">${camera}</g>`;

/** Shows two drawings alternately, like the camera's blinking light. */
const inTurn = (first: string, second: string): string => {
  const shown = (values: string) =>
    `<animate attributeName="opacity" values="${values}" calcMode="discrete" dur="1s" repeatCount="indefinite"/>`;
  return `<g>${first}${shown("1;0")}</g><g opacity="0">${second}${shown("0;1")}</g>`;
};

/** Illustrations of how to prepare a camera for joining the network. */
export const cameraGuides: Record<string, string> = {
  wired_step1:
    small(dome, 2, 8) +
    strokedPath("M74 116v14q0 14 14 14h30", 5) +
    key(118, 134, 16, 20) +
    strokedPath("M134 139h8M134 149h8", 4) +
    box(144, 118, 40, 52, 10) +
    holes(164, 146, 0.6) +
    arrow(126, 126, "above"),
  wired_step2:
    small(dome, 2, 8) +
    strokedPath("M74 116v14q0 14 14 14h38", 5) +
    strokedPath("M136 122V96M174 122V96", 5, EDGE) +
    box(126, 120, 58, 38, 8) +
    lights(130, 140, 152, 164) +
    key(120, 136, 16, 16) +
    arrow(128, 158, "below"),
  wired_step3:
    small(dome, 2, 22) +
    strokedPath("M112 66a26 26 0 0 1 0 36M121 57a40 40 0 0 1 0 54", 3, EDGE) +
    box(134, 48, 46, 88, 9) +
    box(140, 58, 34, 48, 3, PALE) +
    key(142, 114, 30, 11) +
    arrow(157, 142, "below"),
  wireless_tf1_step2: bolt + blink(88, 98, "red"),
  wireless_tp1s_step2: dome + blink(96, 131, "green"),
  wireless_tp1_step2: dome + blink(96, 131, "green") + knob(118, 131, 6) + arrow(130, 131),
  wireless_tp7_step2: face + blink(96, 121, "green"),
  wireless_c6hn_step2: dome + blink(96, 131, "blue") + knob(118, 131, 6) + arrow(130, 131),
  wireless_c5s_step2:
    bolt + inTurn(blink(88, 98, "red"), blink(88, 98, "blue")) + knob(112, 119, 6) + arrow(112, 137, "below"),
};
