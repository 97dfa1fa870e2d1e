import { deviceKinds, families, type KindName } from "../devices/deviceKinds";
import { gateways, intercoms } from "../devices/gateways";
import { type BoxedKind, boxed, cameraCodes, codeOf } from "../house/boxed";
import { either, inLanguage } from "../inLanguage";
import { codePicture } from "./codePicture";
import { escaped } from "./frame";

const places = { 网关: gateways, 室内机: intercoms, ...families };

/** What the label of each kind says, by type name. */
export const codes = new Map<string, string>([
  ...Object.keys(boxed).map((kind): [string, string] => [kind, codeOf(boxed[kind as BoxedKind])]),
  ...Object.entries(cameraCodes),
]);

async function label(kind: string, code: string): Promise<string> {
  const name = escaped(inLanguage(deviceKinds[kind as KindName].typeName));
  const save = either("保存图片", "Save picture");
  return `<li>
    <button type="button">${await codePicture(code)}<b>${name}</b><code>${escaped(code.replaceAll("\r", "\n"))}</code></button>
    <a href="/${kind}.png" download="${name}.png">${save}</a>
  </li>`;
}

/** The labels of all devices that lie here, family by family. */
export async function labels(): Promise<string> {
  const sections = Object.entries(places).map(async ([place, kinds]) => {
    const here = Object.keys(kinds).filter((kind) => codes.has(kind));
    const all = await Promise.all(here.map((kind) => label(kind, codes.get(kind)!)));
    return `<section><h2>${escaped(inLanguage(place))}</h2><ul class="labels">${all.join("")}</ul></section>`;
  });
  return (await Promise.all(sections)).join("");
}
