import { deviceFamilies, deviceKinds, type KindName } from "../devices/deviceKinds";
import { gateways, intercoms } from "../devices/gateways";
import { newCameraLabels } from "../house/cameraLabels";
import { codeOf, type NewDeviceKind, newDevices } from "../house/newDevices";
import { inCurrentLanguage, inLanguage } from "../language/inLanguage";
import { escapeHtml, type PageSection } from "./pageLayout";
import { qrCodeSvg } from "./qrCodes";

const sections = { 网关: gateways, 室内机: intercoms, ...deviceFamilies };

/** Texts of the QR codes by type name. Cameras are listed by key, because there are several of a type. */
export const codeTexts = new Map<string, string>([
  ...Object.keys(newDevices).map((kind): [string, string] => [kind, codeOf(newDevices[kind as NewDeviceKind])]),
  ...[...newCameraLabels].map(([key, { text }]): [string, string] => [key, text]),
]);

/** Adds line breaks, so that the code is easy to read and type. */
const inLines = (code: string): string => code.replaceAll("\r", "\n").replace("DK:", "\nDK:");

async function label(id: string, typeName: string): Promise<string> {
  const code = codeTexts.get(id)!;
  const name = escapeHtml(inLanguage(typeName));
  const save = inCurrentLanguage("保存图片", "Save picture");
  return `<li>
    <button type="button">${await qrCodeSvg(code)}<b>${name}</b><code>${escapeHtml(inLines(code))}</code></button>
    <a href="/${id}.png" download="${name}.png">${save}</a>
  </li>`;
}

/** The labels of all new devices, with one section for each family. */
export const labelSections = (): Promise<PageSection[]> =>
  Promise.all(
    Object.entries(sections).map(async ([section, kinds]) => {
      const here = Object.keys(kinds).filter((kind) => codeTexts.has(kind));
      const cameras = [...newCameraLabels].filter(([, { kind }]) => kind in kinds);
      const all = await Promise.all([
        ...here.map((kind) => label(kind, deviceKinds[kind as KindName].typeName)),
        ...cameras.map(([key, { name }]) => label(key, name)),
      ]);
      return { title: inLanguage(section), content: `<ul>${all.join("")}</ul>` };
    }),
  );
