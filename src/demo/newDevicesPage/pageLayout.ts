import { inCurrentLanguage } from "../language/inLanguage";
import music from "./music.client.js?raw";
import script from "./newDevicesPage.client.js?raw";
import style from "./newDevicesPage.css?raw";

const MARKS: Record<string, string> = { "&": "&amp;", "<": "&lt;", ">": "&gt;", '"': "&quot;" };

export const escapeHtml = (text: string): string => text.replace(/[&<>"]/g, (mark) => MARKS[mark]);

export interface PageSection {
  title: string;
  /** As HTML. */
  content: string;
}

/** The layout of the page. The other modules in this folder provide the sections. */
export const pageLayout = (parts: PageSection[]): string => {
  const links = parts.map(({ title: name }, index) => `<a href="#part${index}">${escapeHtml(name)}</a>`);
  const sections = parts.map(
    ({ title: name, content }, index) => `<section id="part${index}"><h2>${escapeHtml(name)}</h2>${content}</section>`,
  );
  const title = inCurrentLanguage("待添加的设备", "New devices to add");
  const hint = inCurrentLanguage(
    "这些设备还在包装盒里。在应用里选择“添加设备”，用手机摄像头对准标签。点一下标签，它会单独放大。没有摄像头？保存图片，再从相册读取。",
    "These devices are still in their boxes. Choose “Add device” in the app and hold the phone's camera before a label. A tap shows it large, and alone. No camera? Save the picture and read it from the album.",
  );
  return `<!doctype html>
<html lang="${inCurrentLanguage("zh-CN", "en")}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<link rel="icon" href="data:,">
<style>${style}</style>
</head>
<body>
<header><h1>${title}</h1><p>${hint}</p></header>
<nav>${links.join("")}</nav>
<main>${sections.join("")}</main>
<dialog></dialog>
<script>${script}</script>
<script>${music}</script>
</body>
</html>`;
};
