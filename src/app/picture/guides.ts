import { palette } from "#app/look/palette";
import { cameraGuides } from "./cameraGuides";
import { arrow, blink, box, COLORS, EDGE, holes, key, knob, lights, PALE, ring, strokedPath } from "./guideParts";

/** A simplified gateway, with the x position of the parts that an illustration points to. */
interface Gateway {
  body: string;
  light: number;
  port: number;
  reset: number;
}
const desk: Gateway = {
  body: box(44, 62, 112, 66, 12) + lights(88, 72, 88, 104, 120),
  light: 72,
  port: 76,
  reset: 132,
};
/** A gateway for three phases: wider, and mounted on a rail. */
const rail: Gateway = {
  body: strokedPath("M14 86h172M14 104h172", 5, EDGE) + box(32, 62, 136, 66, 5) + lights(88, 58, 76, 94, 112, 130),
  light: 58,
  port: 64,
  reset: 144,
};

const plugIn =
  box(32, 52, 92, 54, 12) +
  lights(78, 52, 68, 84) +
  strokedPath("M125 79h4q14 0 14 14v4", 5) +
  strokedPath("M138 110v8M148 110v8", 4) +
  key(132, 96, 22, 16) +
  box(114, 122, 58, 50, 12) +
  holes(143, 148, 0.7) +
  arrow(170, 114, "above");
const wire = ({ body, port }: Gateway): string =>
  body +
  box(port - 11, 110, 22, 18, 3, PALE) +
  strokedPath(`M${port} 148v8q0 14 14 14h56`, 5) +
  key(port - 8, 132, 16, 18) +
  arrow(port + 26, 134, "below");
const wait = ({ body, light }: Gateway): string => body + blink(light, 88);
const reset = ({ body, reset: x }: Gateway): string => body + knob(x, 114, 7) + arrow(x, 136, "below");

const transponder =
  strokedPath("M148 112h20q10 0 10-10V84", 5) +
  `<path d="M48 126V96q0-34 52-34t52 34v30q0 8-8 8H56q-8 0-8-8z" fill="#fff" stroke="${EDGE}" stroke-width="3"/>` +
  box(64, 106, 72, 14, 7, PALE) +
  blink(100, 92);

const bodies: Record<string, string> = {
  guide_socket:
    box(48, 44, 100, 112, 22) +
    ring(98, 104, 32, PALE) +
    holes(98, 104) +
    blink(98, 60) +
    key(147, 82, 9, 34) +
    arrow(166, 99),
  guide_transponder: transponder + key(84, 134, 32, 8) + arrow(100, 152, "below"),
  // The old remote points to the IR blaster.
  guide_teach:
    `<g transform="translate(0 -36)">${transponder}</g>` +
    arrow(100, 108, "below") +
    box(82, 138, 36, 48, 9) +
    knob(100, 151, 6) +
    lights(166, 93, 107) +
    lights(176, 93, 107),
  guide_gas:
    box(52, 40, 92, 120, 20) +
    ring(98, 112, 30, PALE) +
    strokedPath("M84 102h28M80 112h36M84 122h28", 5) +
    blink(98, 66, "red") +
    key(143, 98, 9, 28) +
    arrow(162, 112),
  guide_smoke:
    ring(98, 100, 62) +
    ring(98, 100, 44, PALE) +
    strokedPath("M66 116a36 36 0 0 0 64 0", 5, EDGE) +
    blink(98, 78) +
    knob(98, 104, 11) +
    arrow(118, 104),
  guide_water:
    box(50, 40, 100, 82, 24) +
    `<path d="M100 58q17 20 17 31a17 17 0 0 1-34 0q0-11 17-31z" fill="${EDGE}"/>` +
    strokedPath("M80 124v10M120 124v10", 7) +
    key(70, 138, 60, 9) +
    arrow(100, 156, "below") +
    strokedPath("M160 68a18 18 0 0 1 0 26M168 60a29 29 0 0 1 0 42", 2.5, COLORS.amber[1]),
  guide_sos:
    ring(98, 104, 58) +
    ring(98, 104, 46, PALE) +
    ring(86, 104, 24) +
    strokedPath("M78 104h16M86 96v16", 4, EDGE) +
    knob(126, 104, 7) +
    arrow(142, 104) +
    blink(98, 46, "green"),
  guide_gateway:
    strokedPath("M60 84V50M140 84V50", 7, EDGE) +
    box(38, 80, 124, 52, 14) +
    lights(106, 84, 100) +
    blink(64, 106) +
    knob(138, 112, 7) +
    arrow(138, 140, "below"),
  guide_multifunctional_gateway:
    box(46, 46, 108, 108, 24) + ring(100, 114, 24, PALE) + blink(100, 74, "red") + knob(100, 114, 12) + arrow(120, 114),
  gateway_guide01: plugIn,
  gateway_guide02: wire(desk),
  gateway_guide03: wait(desk),
  gateway_guide04: reset(desk),
  threePhase_guide02: wire(rail),
  threePhase_guide03: wait(rail),
  threePhase_guide04: reset(rail),
};

/** Illustrations of 200 x 200, by name. */
export const guides: Record<string, string> = Object.fromEntries(
  Object.entries({ ...bodies, ...cameraGuides }).map(([name, body]) => [
    name,
    `<circle cx="100" cy="100" r="92" fill="${palette["main-100"]}"/>${body}`,
  ]),
);
