const PANES = [
  [40, 150, 0.55],
  [146, 184, 0.5],
  [252, 218, 0.42],
  [40, 336, 0.5],
  [146, 370, 0.44],
  [252, 404, 0.36],
];
const pane = ([x, y, opacity]: number[]): string =>
  `<path d="M${x} ${y}l92 29.44v170l-92-29.44z" fill="#fff" opacity="${opacity}"/>`;

interface Branch {
  from: [x: number, y: number];
  to: [x: number, y: number];
  bend: number;
  leaves: number;
  size: number;
}

/** A curved twig with a pair of leaves at each step and one leaf at its end. */
function branch({ from: [x0, y0], to: [x1, y1], bend, leaves, size }: Branch): string {
  const length = Math.hypot(x1 - x0, y1 - y0);
  const cx = (x0 + x1) / 2 - ((y1 - y0) / length) * bend;
  const cy = (y0 + y1) / 2 + ((x1 - x0) / length) * bend;
  let drawing = `<path d="M${x0} ${y0}Q${cx.toFixed(1)} ${cy.toFixed(1)} ${x1} ${y1}" fill="none" stroke="#7d949b" stroke-width="3"/>`;
  for (let i = 1; i <= leaves; i++) {
    const t = i / leaves;
    const u = 1 - t;
    const x = (u * u * x0 + 2 * u * t * cx + t * t * x1).toFixed(1);
    const y = (u * u * y0 + 2 * u * t * cy + t * t * y1).toFixed(1);
    const angle = Math.atan2(u * (cy - y0) + t * (y1 - cy), u * (cx - x0) + t * (x1 - cx)) * 57.3;
    const scale = ((size * (1.05 - 0.55 * t)) / 100).toFixed(2);
    for (const turn of i === leaves ? [0] : [-48, 48]) {
      drawing += `<path transform="translate(${x} ${y}) rotate(${(angle + turn).toFixed(0)}) scale(${scale})" d="M0 0C22-20 68-22 100 0 68 22 22 20 0 0z"/>`;
    }
  }
  return drawing;
}

const BRANCHES: Branch[] = [
  { from: [400, 700], to: [250, 330], bend: -50, leaves: 9, size: 92 },
  { from: [380, 880], to: [140, 560], bend: -40, leaves: 8, size: 84 },
];

/** Sunlight through a window, and the shadow of a branch. */
export const windowLight = `${PANES.map(pane).join("")}<g fill="#7d949b" opacity=".16">${BRANCHES.map(branch).join("")}</g>`;
