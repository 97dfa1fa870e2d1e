import { deviceKinds, families, type KindName } from "../devices/deviceKinds";
import { gateways, intercoms } from "../devices/gateways";
import { type BoxedKind, boxed, cameraCodes, codeOf } from "../house/boxed";
import { either, inLanguage } from "../inLanguage";
import { codePicture } from "./codePicture";
import { escaped, type ShelfPart } from "./frame";

const places = { 网关: gateways, 室内机: intercoms, ...families };

/** What the label of each kind says, by type name. */
export const codes = new Map<string, string>([
  ...Object.keys(boxed).map((kind): [string, string] => [kind, codeOf(boxed[kind as BoxedKind])]),
  ...Object.entries(cameraCodes),
]);

/** As it is easiest to read and type. */
const inLines = (code: string): string => code.replaceAll("\r", "\n").replace("DK:", "\nDK:");

async function label(kind: string, code: string): Promise<string> {
  const name = escaped(inLanguage(deviceKinds[kind as KindName].typeName));
  const save = either("保存图片", "Save picture");
  return `<li>
    <button type="button">${await codePicture(code)}<b>${name}</b><code>${escaped(inLines(code))}</code></button>
    <a href="/${kind}.png" download="${name}.png">${save}</a>
  </li>`;
}

/** The labels of all devices that lie here, family by family. */
export const labels = (): Promise<ShelfPart[]> =>
  Promise.all(
    Object.entries(places).map(async ([place, kinds]) => {
      const here = Object.keys(kinds).filter((kind) => codes.has(kind));
      const all = await Promise.all(here.map((kind) => label(kind, codes.get(kind)!)));
      return { title: inLanguage(place), content: `<ul>${all.join("")}</ul>` };
    }),
  );
